#pragma once

#include "engine/component/Q8ListBox.h"

#include <map>

struct TreeNode {
    std::string data; // its key
    std::string text;
    bool expend = false; // its children are shown

    // The box keeps these.
    TreeNode* parent = nullptr;
    std::vector<TreeNode*> childs;
};

// A tree of texts as indented rows; those with children open and close. It owns its nodes, one for each key.
class Q8TreeBox : public Q8ListBox {
public:
    Q8TreeBox();
    ~Q8TreeBox() override;
    std::string_view qualifiedName() const override { return "Q8TreeBox"; }

    // A key that is known moves there with all below it, unless that would put it under itself. Null: among the roots.
    TreeNode& appendNode(TreeNode* parent, std::string text, const std::string& key);
    TreeNode* getNodeByObjectHash(const std::string& key);
    void removeNodebyObjHash(const std::string& key); // with all below it
    void initTree();
    void refreshView(); // after a node was changed by hand

    void selectItem(std::string_view text); // the last of that text; opens the way to it, and tells nobody
    TreeNode* getLastSelectedNode() const { return chosen; }
    Signal<TreeNode&> selected; // by a tap

protected:
    void onTouch(const Touch& touch) override { Q8TouchSheet::onTouch(touch); } // the frame follows the choice, not the finger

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
