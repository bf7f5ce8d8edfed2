// Texts that people read, or will read at a time that is set: they change only by somebody who may publish, and who knows it.
import type { Doc } from '#core/model/record.ts';
import { Refusal } from '#server/http/refusal.ts';
import { type Person, requirePermission } from '#server/people/people.ts';

const isHeld = (status: unknown) => status === 'published' || status === 'scheduled';

/**
 * @param status how the text stands now
 * @param sent an edit names the status on which it began: what an editor saves by itself must not reach readers because a
 * colleague, or the clock, brought the text out meanwhile
 */
export function checkPublished(person: Person, right: string, status: unknown, sent: Doc = {}) {
  if (!isHeld(status)) return;
  requirePermission(person, right);
  if (typeof sent.status === 'string' && sent.status !== status) throw outMeanwhile;
}

const outMeanwhile = new Refusal(409, (t) =>
  t(
    'این متن در این میان منتشر یا زمان‌بندی شده است. تغییرهایت هنوز ذخیره نشده؛ اگر دوباره ذخیره کنی، به خواننده‌ها می‌رسد.',
    'This text was published or scheduled in the meantime. Your changes aren’t saved yet; if you save again, they reach readers.',
    'نُشر هذا النص أو جُدول في هذه الأثناء. لم تُحفظ تغييراتك بعد؛ إذا حفظت مرة أخرى فستصل إلى القراء.',
  ),
);
