/*
 * Words each review status in Persian, English and Arabic, so that filter segments and status
 * chips say the same.
 */
import type { TextTriple } from '#core/model/language.ts';
import type { ReviewStatus } from '#core/model/records/answer-review.ts';

export const statusTexts: Readonly<Record<ReviewStatus, TextTriple>> = {
  new: ['تازه', 'New', 'جديد'],
  reviewing: ['در حال بررسی', 'Reviewing', 'قيد المراجعة'],
  resolved: ['حل‌شده', 'Resolved', 'تمت المعالجة'],
  wontfix: ['رفع نمی‌شود', 'Won’t fix', 'لن تُعالَج'],
};
