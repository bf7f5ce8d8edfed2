// "سایز کفش پارسا شده ۲۷، یه جایی بنویس": what is to be kept in mind, and is no money.
import type { Question } from '../../question.ts';
import type { Answer } from '../../tool.ts';

const keeping =
  /(?:(?:یه|یک)\s?)?جا(?:یی)?\s(?:بنویس|یادداشت کن|نوشته باش)\S*|یادداشت(?:ش)? کن\S*|(?:به\s?)?خاطر\S* بسپار\S*|سیو(?:ش)? کن\S*|(?:این(?:و| رو| را)\s)?یادت(?:ون)? (?:باش|بمون|بمان|نر)\S*/u;

export function keptInMind({ text, basis: { t } }: Question): Answer | undefined {
  if (!keeping.test(text)) return;
  const note = text
    .replace(keeping, '')
    .replace(/\s{2,}/g, ' ')
    .replace(/^[\s،,.]+|[\s،,]+$/g, '');
  if (note.length < 3) return;
  return {
    note: note.slice(0, 300),
    text: t(
      'یادم می‌ماند. هر وقت خواستی از «چیزهایی که یادم هست» پاکش کن.',
      'I’ll remember that. You can delete it any time under “What I remember”.',
      'سأتذكر ذلك. يمكنك حذفه متى شئت من «ما أتذكره».',
    ),
  };
}
