// What the editors say in the same words.
import type { TextTriple } from '#core/model/language.ts';

/** To whoever may write, but not publish. */
export const onlyPublishers: TextTriple = [
  'آنچه خواننده‌ها می‌بینند را فقط کسی عوض می‌کند که دسترسی انتشار دارد. تغییرهای تو روی همین دستگاه می‌ماند.',
  'Only somebody who may publish can change what readers see. Your changes stay on this device.',
  'لا يغيّر ما يراه القراء إلا من لديه صلاحية النشر. تبقى تغييراتك على هذا الجهاز.',
];

/** Where a colleague changed the same lines. */
export const bothStand: TextTriple = [
  'همکارت هم همین بخش را نوشته بود. نوشته‌ی هر دو در متن مانده؛ نگاهی بینداز و آنچه زیادی است را پاک کن.',
  'A colleague changed the same lines. Both versions stand in the text; look through it and delete what’s too much.',
  'غيّر زميلك الأسطر نفسها. بقيت النسختان في النص؛ راجعه واحذف الزائد.',
];
