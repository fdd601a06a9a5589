/*
 * Builds trees whose parents hold their children by shared ownership and whose children link back
 * to the parent. TreeNode offers the searches by class, which turn the class into a NodeType and
 * pass it to TreeNodeList for direct children or to TreeNodeUtil for longer ways. TreeNodeUtil
 * also computes the paths and meeting points from which a transition is planned. Nodes join
 * through AddChildNode, which sets both directions of the link together.
 */
#pragma once
#include "engine/core/Shared.h"
#include "engine/scene/ClassInfo.h"
#include "framework/log/Log.h"

#include <deque>

// What the tree of tasks and the tree of states have in common.
namespace Kesh {

// A class to search for.
struct NodeType {
    std::string fullName;
    std::function<bool(const Watched& node)> fits;

    template <class T> static NodeType Of() { // and what derives from it
        return {ClassInfo::FullNameOf(typeid(T)),
            [](const Watched& node) { return dynamic_cast<const T*>(&node) != nullptr; }};
    }
    // Compares with the node's exact class, so unlike Of it passes over derived classes.
    static NodeType Named(const std::string& name) { // "TitleSceneTask", without its namespace
        return {name, [name](const Watched& node) { return ClassInfo::NameOf(typeid(node)) == name; }};
    }
};

// The children of a node, in the order in which they were added.
template <class Node> class TreeNodeList {
public:
    int nodeCount() const { return int(nodeList.size()); }
    // An index out of range, a negative one included, throws instead of reading past the end.
    Ref<Node> operator[](int n) const { return nodeList.at(size_t(n)).get(); }
    void Add(Shared<Node> node) {
        Log::Assert(!Exists(node.get()), "すでに追加されている");
        nodeList.push_back(std::move(node));
    }
    bool Exists(const Ref<Node>& node) const {
        return std::ranges::any_of(nodeList, [&](auto& child) { return node == Ref<Node>(child.get()); });
    }

    // Looks at direct children alone; of several that fit, the one added first wins.
    Ref<Node> Find(const NodeType& type, bool force) const {
        for (auto& child : nodeList)
            if (type.fits(*child)) return child.get();
        if (force) Log::Error("type:{0}", type.fullName);
        return nullptr;
    }

protected:
    std::vector<Shared<Node>> nodeList;
};

// Gives the nodes below one, or from it on, level by level.
template <class Node> class TreeBFS {
public:
    // With `getparent` the parent waits in the queue as the first result; otherwise it counts as
    // already given, so that its children come first.
    TreeBFS(const Ref<Node>& parent, bool getparent) {
        if (getparent)
            nodeList.push_back(parent);
        else
            last = parent;
    }
    // For R with children A and B, and C below A, the first call queues A and B and gives A; the
    // second queues C behind B and gives B. A node's children are read one call after the node
    // itself was given, so children added in between are still found.
    Ref<Node> Next() { // none at the end
        for (int i = 0; last && i < last->childNodeList().nodeCount(); ++i)
            nodeList.push_back(last->childNodeList()[i]);
        // Cleared so that further calls after the end keep giving none.
        last = nullptr;
        if (nodeList.empty()) return nullptr;
        last = nodeList.front();
        nodeList.pop_front();
        return last;
    }

private:
    std::deque<Ref<Node>> nodeList;
    Ref<Node> last; // its children come next
};

template <class Node> class TreeNodeUtil {
public:
    static bool Contains(const Ref<Node>& parent, const Ref<Node>& node) { // strictly below
        Log::Assert(parent && node);
        auto above = node->parentNode();
        while (above && above != parent) above = above->parentNode();
        return bool(above);
    }
    // Lifts the deeper node to the level of the other, then climbs with both until they meet. With
    // depths 4 and 2, `a` first rises two levels. The common root ensures that they meet, and the
    // result may be one of the two nodes itself.
    static Ref<Node> LeastCommonAncestor(Ref<Node> a, Ref<Node> b) {
        Log::Assert(a->rootNode() == b->rootNode());
        for (int more = Depth(a) - Depth(b); more > 0; --more) a = a->parentNode();
        // Counted anew after the first loop, so at most one of the two loops runs.
        for (int more = Depth(b) - Depth(a); more > 0; --more) b = b->parentNode();
        while (a != b) a = a->parentNode(), b = b->parentNode();
        return a;
    }
    // The root has depth 0.
    static int Depth(const Ref<Node>& node) {
        Log::Assert(bool(node));
        int depth = 0;
        for (auto above = node->parentNode(); above; above = above->parentNode()) ++depth;
        return depth;
    }
    static bool IsRoot(const Ref<Node>& node) { return !node->parentNode(); }
    // Finds the child of `parent` through which the way down to `node` leads: for R/A/B, asking
    // from R for B gives A. There is none if `node` is `parent` itself or lies elsewhere.
    static Ref<Node> GetNextDepth(const Ref<Node>& parent, const Ref<Node>& node, bool force) {
        auto& children = parent->childNodeList();
        for (int i = 0; i < children.nodeCount(); ++i)
            if (children[i] == node || Contains(children[i], node)) return children[i];
        if (force) Log::Error("Failrue");
        return nullptr;
    }
    // From one node down to another one below it, both included.
    static std::vector<Ref<Node>> GetWay(const Ref<Node>& first, const Ref<Node>& last) {
        // Equal ends give a way of one node. If `last` isn't below `first`, the forced search
        // reports the error.
        std::vector<Ref<Node>> way{first};
        while (way.back() != last) way.push_back(GetNextDepth(way.back(), last, true));
        return way;
    }
    // With the default ToString, a node B below a root A gives "/[A]/[B]".
    static std::string GetFullPath(const Ref<Node>& node) {
        if (!node) return "[null]";
        auto above = node->parentNode();
        return (above ? GetFullPath(above) : "") + "/" + node->ToString();
    }
    // The search goes level by level, so a nearer node wins over a deeper one, and `parent` itself
    // is left out.
    static Ref<Node> FindChild(const NodeType& t, const Ref<Node>& parent) {
        TreeBFS<Node> below(parent, false);
        auto node = below.Next();
        while (node && !t.fits(*node)) node = below.Next();
        return node;
    }
    static Ref<Node> FindParent(const NodeType& t, const Ref<Node>& node) {
        auto above = node->parentNode();
        while (above && !t.fits(*above)) above = above->parentNode();
        return above;
    }
    static Ref<Node> GetTop(Ref<Node> node) {
        while (node && node->parentNode()) node = node->parentNode();
        return node;
    }
};

// Searches by class take it or what derives from it. With `force`, a miss is an error that ends the running operation.
template <class Node, class List> class TreeNode : public Watched {
public:
    virtual std::string ToString() const { return "[" + ClassInfo::FullNameOf(typeid(*this)) + "]"; }

    const Ref<Node>& parentNode() const { return _parentNode; }
    const List& childNodeList() const { return _childNodeList; }
    void AddChildNode(Shared<Node> node) {
        Log::Assert(!node->_parentNode, "すでに他のノードに接続済みのノードを追加しようとしている");
        // Must come before the list takes the node, because the move leaves `node` empty.
        node->_parentNode = This();
        _childNodeList.Add(std::move(node));
    }

    template <class T> Ref<T> GetParent(bool force = true) const {
        auto found = As<T>(_parentNode);
        if (!found && force) Log::Error("親ノードを{0}にキャストできません", ClassInfo::FullNameOf(typeid(T)));
        return found;
    }
    template <class T> Ref<T> GetChild(bool force = true) const {
        return As<T>(_childNodeList.Find(NodeType::Of<T>(), force));
    }
    // Searches all children of the parent, so the root, which has none, can't find a sibling.
    template <class T> Ref<T> GetSibling(bool force = true) const { // may be this one itself
        if (_parentNode) return _parentNode->template GetChild<T>(force);
        if (force) Log::Error("parentがnull");
        return nullptr;
    }
    template <class T> Ref<T> FindChild(bool force = true) { // the nearest one below
        auto found = TreeNodeUtil<Node>::FindChild(NodeType::Of<T>(), This());
        if (!found && force) Log::Error("{0}に対応するノードがみつからない", ClassInfo::NameOf(typeid(T)));
        return As<T>(found);
    }
    template <class T> Ref<T> FindParent(bool force = true) { // the nearest one above
        auto found = TreeNodeUtil<Node>::FindParent(NodeType::Of<T>(), This());
        if (!found && force) Log::Error("{0}に対応する親ノードがみつからない", ClassInfo::NameOf(typeid(T)));
        return As<T>(found);
    }

protected:
    Ref<Node> This() { return static_cast<Node*>(this); }
    List _childNodeList;

private:
    // Set once by AddChildNode and not reset when a list is cleared, so a node can't move to
    // another parent.
    Ref<Node> _parentNode;
};

} // namespace Kesh
