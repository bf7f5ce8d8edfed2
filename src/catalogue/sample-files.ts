// The samples that widgets bring along, each file loaded when it is asked for, with its source for those who copy.
import type { ComponentType } from 'react';

type Samples = Readonly<Record<string, ComponentType>>;

export interface SampleFile {
  readonly name: string;
  readonly load: () => Promise<Samples>;
  readonly readSource: () => Promise<string>;
}

const sources = import.meta.glob<string>('/src/**/*.catalogue.tsx', { query: '?raw', import: 'default' });

export const sampleFiles: readonly SampleFile[] = Object.entries(
  import.meta.glob<Samples>('/src/**/*.catalogue.tsx'),
).map(([file, load]) => ({
  name: /([^/]+)\.catalogue\.tsx$/.exec(file)![1]!,
  load,
  readSource: sources[file]!,
}));

/** The text of one sample, from its `export` to the line that ends it. */
export const sampleSource = (source: string, name: string) =>
  new RegExp(`^export const ${name} =(?:.*;$|[^]*?^[)}].*$)`, 'm').exec(source)?.[0] ?? '';

/** The widgets that a file shows: what it takes from the files around it. */
export const widgetsIn = (source: string): readonly string[] =>
  [...source.matchAll(/^import \{([^}]+)\} from '(?:\.|#core\/ui)/gm)]
    .flatMap(([, names]) => names!.split(','))
    .map((name) => name.trim())
    .filter((name) => /^[A-Z]|^(?:show|use[A-Z]|burst|delete)/.test(name));
