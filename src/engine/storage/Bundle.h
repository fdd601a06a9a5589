#pragma once
#include "engine/files/Asset.h"

// A downloaded container of assets: a zip file, kept in memory. Several threads can read from it.
class Bundle : public AssetSource {
public:
    Bundle(std::string name, std::string bytes); // damaged ones are a FatalError with their name, also when read from
    ~Bundle() override;

    std::optional<std::string> Read(const std::string& path) override;
    bool Has(const std::string& path) override;
    const Shared<const std::string>& Bytes() const { return _bytes; }

private:
    struct Archive;
    const std::string _name;
    const Shared<const std::string> _bytes;
    std::unique_ptr<Archive> _archive;
};
