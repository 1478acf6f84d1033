/*
 * Turns a keyed map of nodes into a flat column of indented rows. Changes to the tree go through
 * `nodes`, `roots` and each node's `childs`; then `refreshView` drops the old rows and `addLines`
 * walks the expanded part of the tree to build new ones. Taps write back to the nodes: an expander
 * flips `expend` and rebuilds, a label sets `chosen` and emits `selected`. Row handlers hold raw
 * node pointers, so a rebuild must follow whenever nodes are removed.
 */
#include "engine/component/Q8TreeBox.h"

#include "engine/component/Q8Label.h"
#include "engine/runtime/Leftovers.h"

namespace {

constexpr float lineHeight = 22, indent = 10, expanderSize = 15;

// Searches depth first; a later match replaces an earlier one, and the children of a matching node
// aren't searched.
TreeNode* lastWithText(const std::vector<TreeNode*>& nodes, std::string_view text) {
    TreeNode* last = nullptr;
    for (TreeNode* node : nodes)
        if (TreeNode* found = node->text == text ? node : lastWithText(node->childs, text)) last = found;
    return last;
}

bool liesWithin(const TreeNode* node, const TreeNode& top) { return node && (node == &top || liesWithin(node->parent, top)); }

}

struct Q8TreeBox::Line : Q8Panel {
    Q8Label label;
    Q8Button expander;

    Line(const TreeNode& node, float lineWidth) {
        setSize(lineWidth, lineHeight);
        if (!node.childs.empty()) {
            expander.setSize(expanderSize, expanderSize);
            expander.setBgImage(node.expend ? "collapse" : "expand", "1");
            expander.setLocation(leftMiddle);
            addChild(expander);
        }
        label.setPosition(expanderSize, 0); // leaves are indented too, or they would sit left of their parent's text
        label.setSize(lineWidth - expanderSize, lineHeight);
        label.setHVAlign("left");
        label.setFontsize(16);
        label.setText(node.text);
        addChild(label);
    }
};

Q8TreeBox::Q8TreeBox() = default;
Q8TreeBox::~Q8TreeBox() = default;

TreeNode& Q8TreeBox::appendNode(TreeNode* parent, std::string text, const std::string& key) {
    // Creates the entry or finds the existing one. A map never moves its elements, so the raw
    // pointers in `roots`, `childs` and `chosen` stay valid as it grows.
    TreeNode& node = nodes[key];
    node.data = key;
    node.text = std::move(text);
    if (!liesWithin(parent, node)) {
        // Must come before `parent` changes, since `siblings` reads it. A new node has no parent
        // yet, so this looks in `roots` and finds nothing.
        std::erase(siblings(node), &node);
        node.parent = parent;
        siblings(node).push_back(&node);
    }
    refreshView();
    return node;
}

TreeNode* Q8TreeBox::getNodeByObjectHash(const std::string& key) {
    const auto at = nodes.find(key);
    return at == nodes.end() ? nullptr : &at->second;
}

void Q8TreeBox::removeNodebyObjHash(const std::string& key) {
    if (TreeNode* node = getNodeByObjectHash(key)) forget(*node);
    refreshView();
}

void Q8TreeBox::initTree() {
    while (!roots.empty()) forget(*roots.back());
    refreshView();
}

void Q8TreeBox::forget(TreeNode& node) {
    while (!node.childs.empty()) forget(*node.childs.back());
    if (chosen == &node) chosen = nullptr;
    std::erase(siblings(node), &node);
    // Comes last, because it destroys `node`. The entry is found through `data`, which must still
    // hold the key.
    nodes.erase(nodes.find(node.data));
}

void Q8TreeBox::selectItem(std::string_view text) {
    TreeNode* found = lastWithText(roots, text);
    if (!found || found == chosen) return;
    chosen = found;
    for (TreeNode* node = found; node; node = node->parent) node->expend = true;
    refreshView();
}

void Q8TreeBox::refreshView() {
    Clear();
    for (auto& line : std::exchange(lines, {})) { // a line's tap handler may be running
        line->label.end();
        line->expander.end();
        Leftovers::getme().keep(std::move(line));
    }
    addLines(roots, 0);
}

void Q8TreeBox::addLines(const std::vector<TreeNode*>& level, int depth) {
    for (TreeNode* node : level) {
        const float x = float(depth) * indent;
        // The row lives on the heap, so the reference captured below survives growth of `lines`.
        // At depth 2 it starts at 20 and is 20 narrower, which keeps the right edges aligned.
        Line& line = *lines.emplace_back(std::make_shared<Line>(*node, width() - x));
        line.setX(x);
        line.expander.onTap([this, node] {
            node->expend = !node->expend;
            refreshView();
        });
        line.label.onTap([this, node, &line] {
            chosen = node;
            frame(line);
            selected(*node);
        });
        addChild(line);
        // The rebuilt row is a new object, so the selection has to be framed again.
        if (node == chosen) frame(line);
        if (node->expend) addLines(node->childs, depth + 1);
    }
}
