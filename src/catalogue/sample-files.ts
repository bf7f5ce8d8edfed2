// The samples that widgets bring along, each file loaded when it is asked for.
import type { ComponentType } from 'react';

type Samples = Readonly<Record<string, ComponentType>>;

export const sampleFiles = Object.entries(import.meta.glob<Samples>('/src/**/*.catalogue.tsx')).map(([file, load]) => ({
  name: /([^/]+)\.catalogue\.tsx$/.exec(file)![1]!,
  load,
}));
