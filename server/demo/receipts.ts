// Photos of receipts for the demo family: white slips with grey lines, as a till prints them.
import { crc32, deflateSync } from 'node:zlib';
import { Chance } from '#core/model/chance.ts';
import { type PhotoSubject, photoSubjects } from '#core/model/photo-subjects.ts';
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
    const row = Buffer.alloc(width + 1, 0xfc);
    row[0] = 0;
    const place = Math.floor((y - margin) / lineHeight);
    const { text = 0, price = 0, isSum = false } = lines[place] ?? {};
    const depth = (y - margin) % lineHeight;
    if (depth < 10 || depth > (isSum ? 28 : 22)) return row;
    const ink = isSum ? 0x44 : 0x99;
    row.fill(ink, margin, margin + price);
    row.fill(ink, width - margin - text, width - margin);
    return row;
  });
  return png(Buffer.concat(rows));
}

/** @param rows each begins with a 0 and has one byte for every grey pixel */
function png(rows: Buffer): Buffer {
  const part = (name: string, data: Buffer) => {
    const named = Buffer.concat([Buffer.from(name), data]);
    const [length, check] = [Buffer.alloc(4), Buffer.alloc(4)];
    length.writeUInt32BE(data.length);
    check.writeUInt32BE(crc32(named));
    return Buffer.concat([length, named, check]);
  };
  const head = Buffer.alloc(13);
  head.writeUInt32BE(width, 0);
  head.writeUInt32BE(height, 4);
  head[8] = 8;
  return Buffer.concat([
    Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]),
    ...[part('IHDR', head), part('IDAT', deflateSync(rows)), part('IEND', Buffer.alloc(0))],
  ]);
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
