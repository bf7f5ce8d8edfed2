// The steps that a newcomer takes, as several blocks call them.
import type { Texts, TextTriple } from '#core/model/language.ts';

const steps: Readonly<Record<string, TextTriple>> = {
  registered: ['ثبت‌نام کردند', 'Registered', 'سجّلوا'],
  opened: ['برنامه را باز کردند', 'Opened the app', 'فتحوا التطبيق'],
  recorded: ['چیزی ثبت کردند', 'Recorded something', 'سجّلوا شيئًا'],
  returned: ['روز دیگری برگشتند', 'Came back another day', 'عادوا في يوم آخر'],
};

export const stepName = (key: string, t: Texts): string => (Object.hasOwn(steps, key) ? t(...steps[key]!) : key);
