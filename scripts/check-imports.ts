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
  'src/core/navigation': ground,
  'src/core/ui': [...ground, 'src/core/navigation'],
  'src/core/network': ground,
  'src/core/telemetry': [...ground, 'src/core/network'],
  'src/core/storage': [...ground, 'src/core/network'],
  'src/core/auth': [...ground, ...serverSide],
  'src/core/money': [...ground, ...serverSide, 'src/core/auth'],
  'src/core/live': [...ground, ...serverSide, 'src/core/auth', 'src/core/ui'],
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

const faults: string[] = [];
for (const file of globSync('{src,server}/**/*.{ts,tsx}')) {
  if (/\.(test|catalogue)\.tsx?$/.test(file)) continue;
  const text = readFileSync(file, 'utf8');
  for (const [, specifier] of text.matchAll(/(?:from|import)\s*\(?\s*['"]([^'"]+)['"]/g)) {
    const target = targetOf(file, specifier!);
    const fault = target && faultOf(file, target);
    if (fault) faults.push(`${file}: ${specifier} (${fault})`);
  }
}
if (faults.length > 0) {
  console.error(faults.join('\n'));
  process.exit(1);
}
