import type { TextTriple } from '#core/model/language.ts';
import type { FeedbackStatus } from '../../store/feedback.ts';

export const statusTexts: Readonly<Record<FeedbackStatus, TextTriple>> = {
  new: ['تازه', 'New', 'جديد'],
  reviewing: ['در حال بررسی', 'Reviewing', 'قيد المراجعة'],
  resolved: ['حل‌شده', 'Resolved', 'تمت المعالجة'],
  wontfix: ['رفع نمی‌شود', 'Won’t fix', 'لن تُعالَج'],
};
