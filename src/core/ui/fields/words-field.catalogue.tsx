/*
 * Shows the keywords field with two words already in it, holding the list in state so that edits
 * come back as its value.
 */
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { WordsField } from './words-field.tsx';

export const Words = () => {
  const t = useTexts();
  // Read on the first render only: a later change of language leaves these words.
  const [words, setWords] = useState<readonly string[]>([t('طلا', 'Gold', 'الذهب'), t('سکه', 'Coin', 'عملة')]);
  return (
    <WordsField
      helperText={t(
        'با ویرگول یا Enter جدا کن.',
        'Separate them with a comma or Enter.',
        'افصل بينها بفاصلة أو Enter.',
      )}
      label={t('کلیدواژه‌ها', 'Keywords', 'الكلمات المفتاحية')}
      onChanged={setWords}
      value={words}
    />
  );
};
