// Short words for how things stand, the same wherever dues, digests and categories are shown: `t(...statusLabels.pause)`.
import type { TextTriple } from './language.ts';
import { words } from './words.ts';

export const statusLabels = {
  pause: ['مکث', 'Pause', 'إيقاف مؤقت'],
  cleared: ['پاس شد', 'Cleared', 'صُرف'],
  bounced: ['برگشت خورد', 'Bounced', 'ارتدّ'],
  notYet: words.notYet,
  category: ['دسته', 'Category', 'فئة'],
  weeklySummary: ['خلاصه‌ی هفتگی', 'Weekly summary', 'ملخص أسبوعي'],
} as const satisfies Record<string, TextTriple>;
