// What may be wrong with an answer of the assistant: people choose it, and the office reads it.
import type { TextTriple } from './language.ts';

export const complaints: Readonly<Record<string, TextTriple>> = {
  wrong: ['جوابش اشتباه بود', 'The answer was wrong', 'كانت الإجابة خاطئة'],
  incomplete: ['ناقص بود', 'It was incomplete', 'كانت ناقصة'],
  misread: ['سؤالم را نفهمید', 'It misunderstood me', 'لم يفهم سؤالي'],
  numbers: ['عددهایش با برنامه نمی‌خواند', 'The numbers don’t match the app', 'الأرقام لا تطابق التطبيق'],
  no_action: ['کاری که خواستم را نکرد', 'It didn’t do what I asked', 'لم ينفّذ ما طلبت'],
  slow: ['خیلی کند بود', 'It was too slow', 'كان بطيئًا جدًا'],
  tone: ['لحن یا زبانش خوب نبود', 'The tone or language was off', 'الأسلوب أو اللغة غير مناسبة'],
  other: ['چیز دیگری', 'Something else', 'شيء آخر'],
};
