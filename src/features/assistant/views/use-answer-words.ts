// Short texts of an answer, such as what is to be chosen: amounts covered where they are hidden, and names apart.
import { useServerText } from '#core/money/index.ts';
import { useLanguage } from '#core/state/language.ts';
import { withNamesApart } from '../logic/names-apart.ts';

export function useAnswerWords() {
  const read = useServerText();
  const language = useLanguage();
  return (text: string) => withNamesApart(read(text), language);
}
