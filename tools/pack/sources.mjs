import { readFileSync, statSync } from 'node:fs';
import { dirname, join, normalize } from 'node:path';
import { digest } from './files.mjs';

// These folders are packed. What lies in others is only read by recipes.
export const isPacked = (file) => /^(builtin|Archive|host|server)[./]/.test(file);

// Tells what each source is made of, so that only those are read again of which something changed: a module also of the
// modules that it imports, and of the texts that lie beside them, or below, in a folder that is not packed.
export class Sources {
  constructor(content, files) {
    this.content = content;
    this.files = new Map(files.map((file) => [file, null]));
    this.aliases = new Map();
    if (this.files.has('package.json'))
      for (const [name, path] of Object.entries(JSON.parse(this.read('package.json')).imports ?? {}))
        this.aliases.set(name, normalize(path));
  }

  read(file) {
    return readFileSync(join(this.content, file), 'utf8');
  }

  // Changes when one of the files is written to, or one comes or goes.
  stampOf(source) {
    return digest(...[...this.partsOf(source)].sort().map((file) => `${file} ${this.timeOf(file)}`));
  }

  timeOf(file) {
    if (!this.files.get(file)) {
      const { mtimeMs, size } = statSync(join(this.content, file));
      this.files.set(file, `${mtimeMs} ${size}`);
    }
    return this.files.get(file);
  }

  partsOf(source) {
    const parts = new Set([source]);
    for (const file of parts) for (const part of isModule(file) ? this.importsOf(file) : []) parts.add(part); // those that were added come, too
    return parts;
  }

  importsOf(file) {
    this.imports ??= new Map();
    if (!this.imports.has(file)) {
      const names = [...this.read(file).matchAll(/^(?:import|export|\}).*?['"]([./#][^'"]*)['"];?/gm)].map(([, name]) => name);
      const modules = names
        .map((name) => this.aliases.get(name) ?? normalize(join(dirname(file), name)))
        .filter((each) => this.files.has(each));
      this.imports.set(file, [...modules, ...this.textsBeside(file)]);
    }
    return this.imports.get(file);
  }

  textsBeside(file) {
    return isPacked(file) ? [] : [...this.files.keys()].filter((each) => each.startsWith(`${dirname(file)}/`) && !isModule(each));
  }
}

const isModule = (file) => /\.m?js$/.test(file);
