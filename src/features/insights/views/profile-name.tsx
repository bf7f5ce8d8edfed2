// How the person earns their money, in a word.
import { useAtomValue } from 'jotai';
import { insightsProvider } from '#core/live/insights.ts';
import { useTexts } from '#core/state/language.ts';
import { profileLooks } from './profile-sheet.ts';

export function FinancialProfileName() {
  const t = useTexts();
  const kind = useAtomValue(insightsProvider).value?.report?.profile.kind ?? 'unknown';
  // Has to come before the lookup, because profileLooks has no entry for 'unknown'. A report that
  // hasn't arrived ends here too.
  if (kind === 'unknown') return t('هنوز تشخیص داده نشده', 'Not detected yet', 'لم يُكتشف بعد');
  const [, name] = profileLooks[kind];
  return t(...name);
}
