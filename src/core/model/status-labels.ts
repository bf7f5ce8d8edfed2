// Short words for how things stand, the same wherever dues, digests and categories are shown: `t(...statusLabels.pause)`.
import type { TextTriple } from './language.ts';

export const statusLabels = {
  pause: ['مکث', 'Pause', 'إيقاف مؤقت'],
  cleared: ['پاس شد', 'Cleared', 'صُرف'],
  bounced: ['برگشت خورد', 'Bounced', 'ارتدّ'],
  notYet: ['هنوز نه', 'Not yet', 'ليس بعد'],
  category: ['دسته', 'Category', 'فئة'],
  weeklySummary: ['خلاصه‌ی هفتگی', 'Weekly summary', 'ملخص أسبوعي'],
} as const satisfies Record<string, TextTriple>;
