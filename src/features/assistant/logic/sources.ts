// What an answer was read from, by the names that the server gives.
import { isSource, sourceNames } from '#core/model/assistant-sources.ts';
import type { TextTriple } from '#core/model/language.ts';

export const namesOfSources = (tools: readonly string[]): readonly TextTriple[] => [
  ...new Set(tools.filter(isSource).map((tool) => sourceNames[tool])),
];
