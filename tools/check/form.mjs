// Brings scene files and templates into one form, one child a line: node tools/check/form.mjs --write
// Without --write it only lists those that are not in it. The form of C++ is clang-format's.
import { readFileSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { listFiles, placed } from '../pack/files.mjs';

const width = 120;

// A value is { text } or { open, items }; an item may have a key, and comments above it.
function parse(source) {
  const places = [...source.matchAll(/\/\/.*|"(?:[^"\\\n]|\\.)*"|[{}[\],:]|[^\s{}[\],:"]+|"/g)];
  const tokens = places.map(([token]) => token);
  let at = 0;
  const fail = (what) => {
    throw new Error(`line ${source.slice(0, places[at - 1]?.index).split('\n').length}: ${what}`);
  };
  const take = (expected) => {
    const token = tokens[at++];
    if (token === '"') fail('a text has no end');
    if (token === undefined || (expected && token !== expected))
      fail(`"${expected ?? 'a value'}" is missing before "${token ?? 'the end'}"`);
    return token;
  };
  const comments = () => {
    const from = at;
    while (tokens[at]?.startsWith('//')) at++;
    return tokens.slice(from, at).map((line) => line.trimEnd());
  };
  const value = () => {
    const open = take();
    if (!'{['.includes(open)) return { text: open };
    const [close, items] = [open === '{' ? '}' : ']', []];
    for (let above = comments(); tokens[at] !== close; above = comments()) {
      if (items.length) take(',');
      above.push(...comments());
      const key = open === '{' ? take() : undefined;
      if (key && items.some((item) => item.key === key)) fail(`there are two ${key}`); // only one would be read
      if (key) take(':');
      items.push({ key, above, value: value() });
    }
    take(close);
    return { open, items };
  };
  const file = { above: comments(), value: value() };
  if (tokens[at++]) fail('something stands behind the last bracket');
  return file;
}

const columns = (text) => [...text].reduce((sum, letter) => sum + (letter > '\u2e80' ? 2 : 1), 0);

const flat = ({ text, open, items }) => {
  if (text) return text;
  const inside = items.map((item) => (item.key ? `${item.key}: ` : '') + flat(item.value)).join(', ');
  return open === '[' ? `[${inside}]` : inside ? `{ ${inside} }` : '{}';
};

// Whether an item, or something in a value, wants lines of its own.
const isFamily = ({ key, value }) => key === '"children"' && value.items.length > 1;
const wantsLines = (item) => item.above.length > 0 || isFamily(item) || isTall(item.value);
const isTall = ({ items = [] }) => items.some(wantsLines);

// `used` is what already stands on the line, `after` what still follows there.
function print(value, indent, used, after) {
  const line = flat(value);
  if (value.text || (!isTall(value) && used + columns(line) + after <= width)) return line;
  return value.open === '{' ? printObject(value, indent, used, after) : printList(value, indent);
}

function printObject({ items }, indent, column, after) {
  const start = `\n${' '.repeat(indent + 2)}`;
  let [text, used] = ['{ ', column + 2];
  items.forEach((item, i) => {
    const { key, above, value } = item;
    const isLast = i === items.length - 1;
    const rest = isLast ? 2 + after : 1;
    const fits = !wantsLines(item) && used + columns(`${key}: ${flat(value)}`) + rest <= width;
    if (i && !fits) [text, used] = [text.trimEnd() + start, indent + 2];
    text += above.map((comment) => comment + start).join('');
    const member = `${key}: ${isFamily(item) ? printList(value, indent + 2) : print(value, indent + 2, used + columns(key) + 2, rest)}`;
    text += member + (isLast ? ' }' : ', ');
    used = member.includes('\n') ? width : used + columns(member) + 2; // nothing follows on the last line of a tall one
  });
  return text;
}

// Plain values fill the lines; anything else has its own.
function printList({ items }, indent) {
  const start = `\n${' '.repeat(indent + 2)}`;
  let [text, used] = ['[', width];
  items.forEach(({ above, value }, i) => {
    const item = print(value, indent + 2, indent + 2, 1) + (i < items.length - 1 ? ',' : '');
    const isNext = value.text && !above.length && used + 1 + columns(item) <= width;
    text += isNext ? ` ${item}` : start + above.map((comment) => comment + start).join('') + item;
    used = value.text ? (isNext ? used + 1 : indent + 2) + columns(item) : width;
  });
  return `${text}\n${' '.repeat(indent)}]`;
}

export function formOf(source) {
  const { above, value } = parse(source);
  return `${[...above, print(value, 0, 0, 0)].join('\n')}\n`;
}

if (resolve(process.argv[1]) === fileURLToPath(import.meta.url)) {
  const content = fileURLToPath(new URL('../../content', import.meta.url));
  const isWriting = process.argv.includes('--write');
  for (const name of listFiles(content).filter((file) => /\.(scene|template)$/.test(file))) {
    const file = join(content, name);
    const source = readFileSync(file, 'utf8');
    try {
      const form = formOf(source);
      if (form === source) continue;
      if (!isWriting) throw new Error('not in form: node tools/check/form.mjs --write');
      writeFileSync(file, form);
    } catch (error) {
      console.error(placed(`content/${name}`, error.message));
      process.exitCode = 1;
    }
  }
}
