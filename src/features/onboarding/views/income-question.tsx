// Where home cannot say yet what a day may cost: the answer ends that silence.
import { useAtomValue } from 'jotai';
import { paydayProvider } from '#core/live/facts.ts';
import { useTexts } from '#core/state/language.ts';
import { CardLine } from '#core/ui/cards/card-line.tsx';
import { isIncomeWantedProvider } from '../store/income-question.ts';

/**
 * Shows a single line on which to tell one's income, and nothing when the store says it is not
 * wanted. A press opens the income sheet. A payday that is already known changes only the wording.
 */
export function IncomeQuestion() {
  const t = useTexts();
  const isWanted = useAtomValue(isIncomeWantedProvider);
  // Null means no payday is known, so the line asks for both the day and the amount; otherwise it
  // asks for the amount alone.
  const payday = useAtomValue(paydayProvider);
  if (!isWanted) return null;
  // The sheet's module is imported on press, so its form is not loaded just because this line is
  // visible.
  return (
    <CardLine icon="payments" onPress={async () => (await import('./income-sheet.tsx')).openIncomeSheet()}>
      {payday !== null
        ? t(
            'بگو حقوقت چقدره، تا بگم روزی چقدر می‌تونی خرج کنی.',
            'Tell me how much your salary is, and I’ll tell you what a day may cost.',
            'أخبرني كم راتبك، لأخبرك كم يمكنك أن تنفق يوميًا.',
          )
        : t(
            'بگو پولت کی می‌رسه و چقدر، تا بگم روزی چقدر می‌تونی خرج کنی.',
            'Tell me when money comes and how much, and I’ll tell you what a day may cost.',
            'أخبرني متى يصل المال وكم، لأخبرك كم يمكنك أن تنفق يوميًا.',
          )}
    </CardLine>
  );
}
