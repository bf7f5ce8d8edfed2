// Holds the arrows between the rooms of the house: who may import whom (see docs/architecture.md).
import { globSync, readFileSync } from 'node:fs';
import { dirname, join, normalize } from 'node:path';

/** What every room above it may use. */
const ground = ['src/core/platform', 'src/core/model', 'src/core/state'];
const serverSide = ['src/core/network', 'src/core/telemetry', 'src/core/storage'];

/** Each room and the rooms it may import from, besides itself. */
const rooms: Record<string, readonly string[]> = {
  'src/core/platform': [],
  'src/core/model': [],
  'src/core/state': ground,
  'src/core/navigation': [...ground, 'src/core/ui/icons'],
  'src/core/ui/icons': [...ground, 'src/core/ui'],
  'src/core/ui': [...ground, 'src/core/navigation', 'src/core/ui/icons'],
  'src/core/network': ground,
  'src/core/telemetry': [...ground, 'src/core/network'],
  'src/core/storage': [...ground, 'src/core/network'],
  'src/core/auth': [...ground, ...serverSide],
  'src/core/money': [...ground, ...serverSide, 'src/core/auth', 'src/core/live', 'src/core/ui'],
  'src/core/live': [...ground, ...serverSide, 'src/core/auth', 'src/core/navigation', 'src/core/ui'],
  'src/features': ['src/core'],
  'src/admin': ['src/core', 'src/features'],
  'src/app': ['src/core', 'src/features', 'src/admin'],
  server: ['src/core/model'],
};

const aliases: Record<string, string> = {
  '#core/': 'src/core/',
  '#features/': 'src/features/',
  '#admin/': 'src/admin/',
  '#app/': 'src/app/',
  '#server/': 'server/',
};

const roomOf = (file: string) => Object.keys(rooms).find((room) => file.startsWith(`${room}/`));
/** Features and staff areas are closed: others come in by the front door, index.ts. */
const houseOf = (file: string) => /^src\/(?:features|admin)\/[^/]+/.exec(file)?.[0];

function targetOf(file: string, specifier: string): string | undefined {
  for (const [alias, folder] of Object.entries(aliases)) {
    if (specifier.startsWith(alias)) return folder + specifier.slice(alias.length);
  }
  return specifier.startsWith('.') ? normalize(join(dirname(file), specifier)) : undefined;
}

function faultOf(file: string, target: string): string | undefined {
  const from = roomOf(file);
  const to = roomOf(target);
  if (!from || !to) return;
  if (from !== to && !rooms[from]!.some((allowed) => to === allowed || to.startsWith(`${allowed}/`))) {
    return `${from} may not import from ${to}`;
  }
  const house = houseOf(target);
  if (house && house !== houseOf(file) && !/^index\.tsx?$/.test(target.slice(house.length + 1))) {
    return `${house} is entered through its index.ts`;
  }
}

/** Matches the whole import or export that names a file; one that is only for types leaves nothing behind in the code. */
const naming =
  /(?:^|\n)\s*(?:import|export)(\s+type)?\b(?:[^'"`;=()]*\bfrom)?\s*['"]([^'"\n]+)['"]|import\s*\(\s*['"]([^'"]+)['"]/g;

const faults: string[] = [];
/** Who needs whom before its first line runs. */
const needs = new Map<string, string[]>();

for (const file of globSync('{src,server}/**/*.{ts,tsx}')) {
  if (/\.(test|catalogue)\.tsx?$/.test(file)) continue;
  const needed: string[] = [];
  for (const [, isType, named, loadedLater] of readFileSync(file, 'utf8').matchAll(naming)) {
    const target = targetOf(file, named ?? loadedLater!);
    const fault = target && faultOf(file, target);
    if (fault) faults.push(`${file}: ${named ?? loadedLater} (${fault})`);
    if (target && named && !isType) needed.push(target);
  }
  needs.set(file, needed);
}

/** Files in a circle see each other half made; gives each circle once, from where it is entered. */
function circles(): string[] {
  const found: string[] = [];
  const done = new Set<string>();
  const visit = (file: string, path: readonly string[]) => {
    const start = path.indexOf(file);
    if (start >= 0) found.push([...path.slice(start), file].join(' → '));
    if (start >= 0 || done.has(file)) return;
    for (const needed of needs.get(file) ?? []) visit(needed, [...path, file]);
    done.add(file);
  };
  for (const file of needs.keys()) visit(file, []);
  return found;
}

faults.push(...circles().map((circle) => `a circle of imports: ${circle}`));
if (faults.length > 0) {
  console.error(faults.join('\n'));
  process.exit(1);
}
