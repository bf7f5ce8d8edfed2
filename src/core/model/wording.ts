// What sentences about money are written with.
import type { AppLanguage } from './language.ts';

export interface Wording {
  readonly language: AppLanguage;
  /** Writes a sum in rials, or covers it. */
  readonly amount: (rials: number) => string;
  readonly categoryName: (categoryId: string | null) => string;
}
