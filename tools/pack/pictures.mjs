import { digest } from './files.mjs';

// A recipe's picture is {width, height, svg}, and with `slice` [left, bottom, right, top] it stretches in nine parts. So much of it as
// `outside` says lies around its rectangle. `face` is how high somebody's face is, a part of its height.
// Its `changes` are the same picture with something changed, {shy: svg}: NAME_shy holds only what differs.
const check = (name, picture) => {
  if (typeof picture?.svg !== 'string' || !(picture.width > 0) || !(picture.height > 0))
    throw new Error(`${name} is no picture: make it with picture(width, height, ...)`);
  const fault = Math.max(picture.svg.indexOf('undefined'), picture.svg.indexOf('NaN'));
  if (fault >= 0) throw new Error(`${name} holds "${picture.svg.slice(Math.max(0, fault - 60), fault + 30)}"`);
  // What is painted with something that is not there would be black, or not there either.
  const [colour] = picture.svg.match(/(?:fill|stroke|color)="#(?!(?:[\da-f]{3,4}|[\da-f]{6}|[\da-f]{8})")[^"]*"/i) ?? [];
  if (colour) throw new Error(`${name} is painted with ${colour}, which is no colour`);
  for (const link of new Set(picture.svg.match(/url\(#[^)]+\)/g)))
    if (!new RegExp(`\\sid="${link.slice(5, -1)}"`).test(picture.svg))
      throw new Error(`${name} is painted with ${link}, which it does not have`);
};

// Small and stretched ones stay as they were drawn; others may lose what nobody sees. That is less in scenery with its soft skies.
const qualityOf = ({ width, height, slice }) => (slice || width * height <= 100 * 100 ? 100 : width * height < 1e6 ? 82 : 92);

// Pictures inside this one, as the look's `inset` writes them, are drawn first and by themselves: many share them, and they may reach out of it.
const insets = /<!--inset (\S+) (\S+) (\S+)-->([^]*?)<!--\/inset-->/g;

export function planPicture(name, picture) {
  check(name, picture);
  const parts = [];
  const svg = picture.svg.replace(insets, (_, x, y, width, inner) => {
    const key = digest(width, inner);
    parts.push({ kind: 'inset', svg: inner, width: Number(width), makes: [`insets/${key}.png`], weight: (width * width) / 300, key });
    return `<inset ${x} ${y} ${key}/>`;
  });
  const description = { size: [picture.width, picture.height], border: picture.slice, outside: picture.outside, face: picture.face }; // in units
  const { changes = {} } = picture;
  const files = [name, ...Object.keys(changes).map((change) => `${name}_${change}`)];
  return [
    ...parts,
    {
      kind: 'picture',
      svg,
      changes,
      quality: qualityOf(picture),
      description,
      makes: files.flatMap((file) => [`${file}.png`, `${file}.slice`]),
      isLate: parts.length > 0, // comes after its insets
      weight: (20 + (picture.width * picture.height) / 300) * files.length,
      key: digest(svg, JSON.stringify(description), String(qualityOf(picture)), ...Object.entries(changes).flat()),
    },
  ];
}
