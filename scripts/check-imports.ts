// Holds the arrows between the rooms of the house: who may import whom (see docs/architecture.md).
import { globSync, readFileSync } from 'node:fs';
import { dirname, join, normalize } from 'node:path';

/** What every room above it may use. */
const ground = ['src/core/platform', 'src/core/model', 'src/core/state'];
const serverSide = ['src/core/network', 'src/core/telemetry', 'src/core/storage'];
/** What every feature of the server may use. */
const serverGround = ['src/core/model', 'server/store', 'server/http', 'server/given', 'server/people'];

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
  'server/store': ['src/core/model'],
  'server/http': ['src/core/model', 'server/store'],
  'server/given': ['src/core/model', 'server/store'],
  'server/people': ['src/core/model', 'server/store', 'server/http', 'server/given'],
  'server/api': serverGround,
  'server/clock': [...serverGround, 'server/api'],
  'server/features': [...serverGround, 'server/api', 'server/clock', 'server/ai'],
  'server/ai': [...serverGround, 'server/api'],
  'server/assistant': [...serverGround, 'server/api', 'server/features', 'server/ai'],
  'server/demo': ['src/core/model', 'server'],
  // What puts all of it together: the entrances and the list of features.
  server: ['src/core/model', 'server'],
};

const aliases: Record<string, string> = {
  '#core/': 'src/core/',
  '#features/': 'src/features/',
  '#admin/': 'src/admin/',
  '#app/': 'src/app/',
  '#server/': 'server/',
};

const roomOf = (file: string) => Object.keys(rooms).find((room) => file.startsWith(`${room}/`));
/** Whoever lives together. A folder of the server is a house, too. */
const houseOf = (file: string) =>
  /^(?:src\/(?:features|admin)|server\/features|server(?=\/[^/]+\/))\/[^/]+/.exec(file)?.[0];
/** Features and staff areas of the app are closed: others come in by the front door, index.ts. */
const isClosed = (house: string) => house.startsWith('src/');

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
  if (house && isClosed(house) && house !== houseOf(file) && !/^index\.tsx?$/.test(target.slice(house.length + 1))) {
    return `${house} is entered through its index.ts`;
  }
}

/** Matches the whole import or export that names a file; one that is only for types leaves nothing behind in the code. */
const naming =
  /(?:^|\n)\s*(?:import|export)(\s+type)?\b(?:[^'"`;=()]*\bfrom)?\s*['"]([^'"\n]+)['"]|import\s*\(\s*['"]([^'"]+)['"]/g;

const faults: string[] = [];
type Graph = Map<string, string[]>;
/** Which file needs which before its first line runs. */
const needs: Graph = new Map();
/** Which feature or staff area knows which. */
const houses: Graph = new Map();
/** The files that make it so, by "one → other". */
const reasons = new Map<string, string[]>();

function noteHouses(file: string, target: string) {
  const [from, to] = [houseOf(file), houseOf(target)];
  if (!from || !to || from === to) return;
  const arrow = `${from} → ${to}`;
  if (!reasons.has(arrow)) houses.set(from, [...(houses.get(from) ?? []), to]);
  reasons.set(arrow, [...(reasons.get(arrow) ?? []), file]);
}

for (const file of globSync('{src,server}/**/*.{ts,tsx}')) {
  if (/(?:\.(?:test|catalogue)|\/testing)\.tsx?$|\/testing\//.test(file)) continue;
  const needed: string[] = [];
  for (const [, isType, named, loadedLater] of readFileSync(file, 'utf8').matchAll(naming)) {
    const target = targetOf(file, named ?? loadedLater!);
    const fault = target && faultOf(file, target);
    if (fault) faults.push(`${file}: ${named ?? loadedLater} (${fault})`);
    if (target) noteHouses(file, target);
    if (target && named && !isType) needed.push(target);
  }
  needs.set(file, needed);
}

/** Each circle once, from where it is entered. */
function circlesIn(graph: Graph): readonly string[][] {
  const found: string[][] = [];
  const done = new Set<string>();
  const visit = (place: string, path: readonly string[]) => {
    const start = path.indexOf(place);
    if (start >= 0) found.push([...path.slice(start), place]);
    if (start >= 0 || done.has(place)) return;
    for (const next of graph.get(place) ?? []) visit(next, [...path, place]);
    done.add(place);
  };
  for (const place of graph.keys()) visit(place, []);
  return found;
}

/** The arrow of a circle that the fewest files make, which is where to cut it. */
function weakestArrow(circle: readonly string[]): string {
  const arrows = circle.slice(1).map((to, index) => `${circle[index]} → ${to}`);
  const [weakest] = arrows.toSorted((one, other) => reasons.get(one)!.length - reasons.get(other)!.length);
  return `${weakest}, through ${reasons.get(weakest!)!.join(' and ')}`;
}

// Files in a circle see each other half made.
faults.push(...circlesIn(needs).map((circle) => `a circle of imports: ${circle.join(' → ')}`));
// Features in a circle can only be understood together. A page shows what others know through a Slot.
faults.push(
  ...circlesIn(houses).map(
    (circle) => `a circle of folders: ${circle.join(' → ')}\n  the weakest: ${weakestArrow(circle)}`,
  ),
);
if (faults.length > 0) {
  console.error(faults.join('\n'));
  process.exit(1);
}
