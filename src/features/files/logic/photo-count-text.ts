import type { Texts } from '#core/model/language.ts';

/** What screen readers and pointers learn of the small number beside a record. */
export const photoCountText = (t: Texts, count: number) =>
  t(`${count} عکس رسید`, `Receipt photos: ${count}`, `صور الإيصال: ${count}`);
