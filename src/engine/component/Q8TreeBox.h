#pragma once

#include "engine/component/Q8ListBox.h"

#include <map>

struct TreeNode {
    std::string data; // the node's key
    std::string text;
    bool expend = false; // expanded: its children are shown

    // Maintained by Q8TreeBox; don't change them.
    TreeNode* parent = nullptr;
    std::vector<TreeNode*> childs;
};

// A tree view: indented text rows that expand and collapse. It owns its nodes, one for each key.
class Q8TreeBox : public Q8ListBox {
public:
    Q8TreeBox();
    ~Q8TreeBox() override;
    std::string_view qualifiedName() const override { return "Q8TreeBox"; }

    // Adds a node under `parent`, or as a root if that is null. If the key exists, that node moves there with its descendants,
    // unless it would become its own descendant.
    TreeNode& appendNode(TreeNode* parent, std::string text, const std::string& key);
    TreeNode* getNodeByObjectHash(const std::string& key);
    void removeNodebyObjHash(const std::string& key); // removes its descendants too
    void initTree();
    void refreshView(); // call it after changing a node's fields

    void selectItem(std::string_view text); // selects the last node with that text and expands its ancestors; emits nothing
    TreeNode* getLastSelectedNode() const { return chosen; }
    Signal<TreeNode&> selected; // emitted when the player taps a node

protected:
    // `Q8ListBox::onTouch` would also frame a row when only its expander is tapped.
    void onTouch(const Touch& touch) override { Q8TouchSheet::onTouch(touch); }

private:
    struct Line;
    std::vector<TreeNode*>& siblings(const TreeNode& node) { return node.parent ? node.parent->childs : roots; }
    void forget(TreeNode&);
    void addLines(const std::vector<TreeNode*>&, int depth);

    std::map<std::string, TreeNode> nodes;
    std::vector<TreeNode*> roots;
    TreeNode* chosen = nullptr;
    std::vector<std::shared_ptr<Line>> lines;
};
