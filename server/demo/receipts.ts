// Photos of receipts for the demo family: white slips with grey lines, as a till prints them.
import { Chance } from '#core/model/chance.ts';
import { type PhotoSubject, photoSubjects } from '#core/model/photo-subjects.ts';
import { pngOf } from '#server/http/png.ts';
import { addAttachment } from '#server/store/attachments.ts';
import { refresh } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import type { Household } from './belongings.ts';

const [width, height, margin, lineHeight] = [480, 720, 48, 36];

/** Each line has a text on the one side and a price on the other; the last one is the sum. */
export function slip(seed: number): Buffer {
  const chance = new Chance(seed);
  const count = Math.floor((height - 2 * margin) / lineHeight);
  const lines = Array.from({ length: count }, (_, place) => {
    const isSum = place === count - 1;
    return {
      text: Math.round(chance.between(90, 220)),
      price: isSum ? 130 : Math.round(chance.between(50, 100)),
      isSum,
    };
  });
  const rows = Array.from({ length: height }, (_, y) => {
    const row = Buffer.alloc(width, 0xfc);
    const place = Math.floor((y - margin) / lineHeight);
    const { text = 0, price = 0, isSum = false } = lines[place] ?? {};
    const depth = (y - margin) % lineHeight;
    if (depth < 10 || depth > (isSum ? 28 : 22)) return row;
    const ink = isSum ? 0x44 : 0x99;
    row.fill(ink, margin, margin + price);
    row.fill(ink, width - margin - text, width - margin);
    return row;
  });
  return pngOf({ width, height, pixels: Buffer.concat(rows) });
}

/** The family photographs what comes with a guarantee, and the proof that the loan was paid. */
export function keepReceipts(db: Database, owner: string, { id, payments }: Household) {
  const latest = (category: string) => id(payments.findLast((payment) => payment.category === category)!.key);
  const keep = (subject: PhotoSubject, objectId: string, names: readonly string[]) => {
    const { code: objectType, file: objectColumn } = photoSubjects[subject];
    for (const [place, name] of names.entries()) {
      const photoId = idOf(owner, `receipt ${name}`);
      addAttachment(db, { owner, objectType, objectColumn, objectId }, photoId, `${name}.png`, slip(place + 1));
    }
  };
  const repair = latest('تعمیرات');
  keep('transaction', repair, ['فاکتور', 'ضمانت‌نامه']);
  refresh(db, owner, { kind: 'transaction', id: repair });
  keep('aghsatPardakht', latest('قسط و وام'), ['رسید بانک']);
  refresh(db, owner, { kind: 'aghsat', id: id('car loan') });
}
