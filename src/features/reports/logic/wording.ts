// What the sentences of reports and stories are written with.
import type { AppLanguage } from '#core/model/language.ts';

export interface Wording {
  readonly language: AppLanguage;
  /** Writes a sum in rials, or covers it. */
  readonly amount: (rials: number) => string;
  readonly categoryName: (categoryId: string | null) => string;
}
