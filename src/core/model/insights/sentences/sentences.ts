// What each insight says. Names in braces stand for its parameters; every language uses the same ones, each once.
import type { TextTriple } from '../../language.ts';

export type Sentences = Readonly<Record<`ins.${string}`, TextTriple>>;
