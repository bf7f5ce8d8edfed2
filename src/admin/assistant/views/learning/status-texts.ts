/*
 * Labels for each word status in Persian, English and Arabic, whose key order also orders the
 * learning tab's filter.
 */
import type { TextTriple } from '#core/model/language.ts';
import type { WordStatus } from '#core/model/records/learnt-word.ts';

export const statusTexts: Readonly<Record<WordStatus, TextTriple>> = {
  pending: ['در انتظار', 'Pending', 'قيد الانتظار'],
  approved: ['تأییدشده', 'Approved', 'معتمَد'],
  rejected: ['ردشده', 'Rejected', 'مرفوض'],
  disabled: ['برگردانده‌شده', 'Rolled back', 'أُلغي'],
};
