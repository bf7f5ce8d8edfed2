// Writes the drawings of the icons in use: node_modules/.bin/node scripts/icons.ts
// A name counts as used when it stands as a text in a source file that speaks of icons; so a new icon is simply
// written where it is wanted. What the first screens draw goes into the first file, what home draws comes with home, and the
// rest loads after it.
import { execFileSync } from 'node:child_process';
import { existsSync, globSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { iconFromKey } from '../src/core/ui/fields/icon-keys.ts';

/** Some 140 MB of drawings, of which the app keeps a few hundred: they are fetched by whoever runs this. */
const sets = ['@material-design-icons/svg@0.14.15', '@material-symbols/svg-400@0.48.2'];
const place = 'node_modules/.cache/icons';
const round = `${place}/node_modules/@material-design-icons/svg/round`;
const symbols = `${place}/node_modules/@material-symbols/svg-400/rounded`;
if (!existsSync(round) || !existsSync(symbols)) {
  mkdirSync(place, { recursive: true });
  const options = ['--no-save', '--no-package-lock', '--ignore-scripts', '--no-audit', '--no-fund', '--prefix', place];
  execFileSync('npm', ['install', ...options, ...sets], { stdio: 'inherit' });
}

/** Names that the rounded set draws under another one. */
const renamed: Record<string, string> = {
  confirmation_num: 'confirmation_number',
  keyboard_control: 'more_horiz',
  radio_button_off: 'radio_button_unchecked',
};
/** Drawings that only the newer set has, or the outlined form of one that the rounded set fills. */
const fromSymbols: Record<string, string> = {
  apple: 'nutrition',
  eco: 'eco',
  lightbulb_outline: 'lightbulb',
  lock_outline: 'lock',
  info_outline: 'info',
  label_outline: 'label',
};

const drawings = new Map(globSync(`${round}/*.svg`).map((file) => [file.slice(round.length + 1, -4), file]));
for (const [name, other] of Object.entries(renamed)) drawings.set(name, `${round}/${other}.svg`);
for (const [name, other] of Object.entries(fromSymbols)) drawings.set(name, `${symbols}/${other}.svg`);

const circle = (x: number, y: number, r: number) =>
  `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0`;

/** Brings a path from the grid of the newer set (960 wide, y from -960 to 0) to the common one of 24. */
function onCommonGrid(path: string): string {
  return path.replace(/([a-z])([^a-z]*)/gi, (_, command: string, numbers: string) => {
    if (/a/i.test(command)) throw new Error('An arc cannot be moved to the common grid.');
    const moved = (numbers.match(/-?(?:\d+\.?\d*|\.\d+)/g) ?? []).map((text, index) => {
      const isY = command === 'V' || (command !== 'H' && index % 2 === 1);
      const shift = isY && command === command.toUpperCase() ? 960 : 0;
      return Math.round((Number(text) + shift) * 2.5) / 100;
    });
    return command + moved.join(' ');
  });
}

/** One path for the whole drawing. */
function pathOf(name: string): string {
  const file = drawings.get(name)!;
  const shapes = [...readFileSync(file, 'utf8').matchAll(/<(?:path|circle) ([^>]*?)\/?>/g)].map(([, attributes]) => {
    const value = (key: string) => new RegExp(`(?:^| )${key}="([^"]*)"`).exec(attributes!)?.[1] ?? '';
    return value('d') || circle(Number(value('cx')), Number(value('cy')), Number(value('r')));
  });
  // A later shape begins at its own place, not where the one before it ended.
  const path = shapes.join('\n').replaceAll('\nm', 'M0 0m').replaceAll('\n', '');
  return file.startsWith(symbols) ? onCommonGrid(path) : path;
}

/** @param isMeant tells the names of icons from other words, by the line in which they stand */
function namesIn(files: readonly string[], isMeant = (_line: string) => true): Set<string> {
  const names = new Set<string>();
  for (const file of files) {
    if (file.includes('/icons/') || /\.test\./.test(file)) continue;
    const text = readFileSync(file, 'utf8');
    if (!/icon/i.test(text)) continue;
    const lines = text.split('\n').filter(isMeant).join('\n');
    for (const [, literal] of lines.matchAll(/['"]([a-z0-9_]+)['"]/g)) {
      if (drawings.has(literal!)) names.add(literal!);
    }
  }
  return names;
}

function write(file: string, about: string, names: Iterable<string>) {
  const lines = [...names].sort().map((name) => `'${name}': '${pathOf(name)}',`);
  const text = `// ${about}. Written by scripts/icons.ts.\nexport default {\n${lines.join('\n')}\n} as const;\n`;
  const formatted = execFileSync('node_modules/.bin/biome', ['format', `--stdin-file-path=${file}`], { input: text });
  if (!existsSync(file) || !formatted.equals(readFileSync(file))) writeFileSync(file, formatted);
}

/** Everything that loads with a file, which is to say: without an import that waits. */
function filesAtStart(file: string, seen = new Set<string>()): Set<string> {
  if (seen.has(file) || !/\.tsx?$/.test(file)) return seen;
  seen.add(file);
  // Types are gone by then.
  const imports = /^(?:import|export) (?!type )[^;']*?from '([#.][^']+)'/gm;
  for (const [, specifier] of readFileSync(file, 'utf8').matchAll(imports)) {
    filesAtStart(specifier!.startsWith('#') ? `src/${specifier!.slice(1)}` : join(dirname(file), specifier!), seen);
  }
  return seen;
}

// Records name their icons by keys, pickers offer them all, and every section has one: too many for the start.
const isList = (file: string) => /(?:icon-(?:keys|groups)|live\/sections)\.ts$/.test(file);
// One that is missed here only comes a moment later.
const namesAtStart = (...files: readonly string[]) =>
  namesIn(
    [...files.reduce((seen, file) => filesAtStart(file, seen), new Set<string>())].filter((file) => !isList(file)),
    (line) => /icon|\bname=/i.test(line),
  );
const first = namesAtStart('src/main.tsx', 'src/features/sign-in/sign-in-page.tsx');
// Its rows carry the icons of categories, mostly of those that every household is given; the bar and the shortcuts lead to
// sections.
const givenKeys = readFileSync('server/given/household.ts', 'utf8').matchAll(/'([a-z-]+)'/g);
const home = new Set<string>([
  ...namesAtStart('src/app/bottom-area.tsx', 'src/features/home/index.ts', 'src/features/home/views/home-screen.tsx'),
  ...namesIn(['src/core/live/sections.ts']),
  ...[...givenKeys].map(([, key]) => iconFromKey(key!)),
]);
const isOfStaff = (file: string) => file.startsWith('src/admin/');
const sources = globSync('src/**/*.{ts,tsx}');
const all = namesIn(sources.filter((file) => !isOfStaff(file)));
write('src/core/ui/icons/first-icons.ts', 'Icons of the first screens', first);
write(
  'src/core/ui/icons/home-icons.ts',
  'Icons of home and of the bar at its foot',
  [...home].filter((name) => !first.has(name)),
);
write(
  'src/core/ui/icons/more-icons.ts',
  'All other icons in use',
  [...all].filter((name) => !first.has(name) && !home.has(name)),
);
write(
  'src/core/ui/icons/staff-icons.ts',
  'Icons that only the staff console draws',
  [...namesIn(sources.filter(isOfStaff))].filter((name) => !all.has(name)),
);
