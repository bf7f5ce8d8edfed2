/*
 * Shows two chips of which one is chosen at a time, and the fields for a new password, whose
 * changes go nowhere. The chips hold no state themselves: a press sets the shared key, and both
 * are drawn anew from it.
 */
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { ChoiceChip } from './choice-chip.tsx';
import { NewPasswordFields } from './new-password-fields.tsx';

export const Chips = () => {
  const t = useTexts();
  const [chosen, setChosen] = useState('need');
  return (
    <div className="flex flex-wrap gap-8">
      <ChoiceChip
        icon="check_circle_outline"
        label={t('ضروری', 'Need', 'ضروري')}
        onPress={() => setChosen('need')}
        selected={chosen === 'need'}
      />
      <ChoiceChip
        label={t('دلخواه', 'Want', 'اختياري')}
        onPress={() => setChosen('want')}
        selected={chosen === 'want'}
      />
    </div>
  );
};

export const NewPassword = () => (
  <div className="flex flex-col gap-12">
    <NewPasswordFields onChanged={() => {}} />
  </div>
);
