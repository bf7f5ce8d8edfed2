// An error that can tell the person what happened, and what helps.
import type { Texts } from './language.ts';

export abstract class ExplainedError extends Error {
  abstract explain(t: Texts): string;
}
