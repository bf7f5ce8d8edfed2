/*
 * Opens a sample form sheet from a button and prints what it closed with. Saving waits three
 * seconds, throws once and then gives the name, so the busy state, the failure message and the
 * closing can be seen in turn.
 */
import { useRef, useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { AppTextField } from '../fields/app-text-field.tsx';
import { useFormState } from '../messages/form-state.ts';
import { showAppSheet } from '../messages/sheets.ts';
import { FormSheet } from './form-sheet.tsx';

const pause = (ms: number) => new Promise((done) => setTimeout(done, ms));

/** The first try fails. */
function SampleForm() {
  const t = useTexts();
  const [name, setName] = useFormState('');
  // A ref suffices: the count must last from one try to the next, but nothing on screen depends on
  // it.
  const tries = useRef(0);
  const label = t('نام هدف', 'A name', 'اسم الهدف');
  const save = async () => {
    await pause(3000);
    tries.current++;
    if (tries.current === 1) throw new Error('the first try');
    return name;
  };
  return (
    <FormSheet missing={[!name && label]} save={save} title={t('هدف تازه', 'New goal', 'هدف جديد')}>
      <AppTextField label={label} onChanged={setName} required value={name} />
    </FormSheet>
  );
}

export const Form = () => {
  const [saved, setSaved] = useState('');
  // Cancel gives undefined; the fallback then replaces what an earlier save left in the output.
  const open = async () => setSaved((await showAppSheet<string>(() => <SampleForm />)) ?? '');
  return (
    <div className="flex flex-wrap gap-10">
      <AppButton id="form" label="form" onPress={() => void open()} variant="light" />
      <output className="w-full text-caption">{saved}</output>
    </div>
  );
};
