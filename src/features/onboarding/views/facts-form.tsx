// All that the household tells about itself, in one form. An answer decides at once what else is asked.
import { useAtomValue } from 'jotai';
import { factsProvider } from '#core/live/facts.ts';
import { factKinds } from '#core/model/fact-kinds.ts';
import {
  type FactKey,
  type Facts,
  type FactsQuestion,
  isAnswered,
  isSensible,
  withChoices,
} from '#core/model/household-facts.ts';
import { numberOrNull, textOrNull } from '#core/model/json.ts';
import { appStore } from '#core/state/app-store.ts';
import { useTexts } from '#core/state/language.ts';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { knownFacts, paydayGuessProvider, rentGuessProvider, saveFacts } from '../store/facts.ts';
import { DepositField, HouseholdSizeField, PaydayField, RentField } from './fact-fields.tsx';

/** @param asksAll also what is known already, to put it right */
export const openFactsForm = (asksAll: boolean) =>
  showAppSheet<true>(() => <FactsForm asksAll={asksAll} known={knownFacts(appStore().get(factsProvider).value)} />);

/**
 * Works with two sets of facts: known is the state when the sheet opened and does not change, told
 * is the copy being edited. Which questions are shown, which guesses are marked and what is saved
 * all come from comparing or combining the two.
 */
function FactsForm({ known, asksAll }: { known: Facts; asksAll: boolean }) {
  const t = useTexts();
  const rentGuess = useAtomValue(rentGuessProvider);
  const paydayGuess = useAtomValue(paydayGuessProvider);
  // Later entries win: a guessed payday of 5 gives way to a known one of 10. A guess of 0 means
  // there is none and becomes null, which leaves the field empty.
  const [told, setTold] = useFormState<Facts>(() => ({
    household_size: 2,
    ejare_amount: rentGuess || null,
    payday_day: paydayGuess || null,
    ...known,
  }));
  // Takes in the choices made in the open form, so a change of the housing answer can show or hide
  // the rent fields right away.
  const present = withChoices(known, told);
  // Sense is judged by the present answers, but being answered by the known ones. Using the
  // present ones for both would make a field vanish as soon as it was filled in.
  const isAsked = (question: FactsQuestion) =>
    isSensible(question, present) && (asksAll || !isAnswered(question, known));
  // The hint stays only while the guess stands untouched and nothing was known before. With a
  // guess of 5, choosing 6 removes it, and going back to 5 brings it back.
  const isGuess = (key: FactKey, guess: number) => guess > 0 && known[key] == null && told[key] === guess;
  // Translates between the two ways to say nothing: the fields use 0, the facts use null. A
  // missing or non-numeric fact shows as 0, and a field set to 0 is kept as null.
  const field = (key: FactKey) => ({
    value: numberOrNull(told[key]) ?? 0,
    onChanged: (value: number) => setTold({ ...told, [key]: value || null }),
  });
  // Choices need no such translation; the chosen option is kept as its string.
  const choice = (key: FactKey) => (
    <ChoiceField factKey={key} onChanged={(value) => setTold({ ...told, [key]: value })} value={told[key]} />
  );
  return (
    <FormSheet
      save={async (signal) => {
        // Awaited, so a failed save throws before the sheet gets its result of true.
        await saveFacts(known, told, signal);
        return true;
      }}
      title={t('اطلاعات مالی من', 'My financial info', 'معلوماتي المالية')}
    >
      {isAsked('housing') && choice('housing_status')}
      {isAsked('rent') && (
        <>
          <RentField {...field('ejare_amount')} />
          {isGuess('ejare_amount', rentGuess) && (
            <Hint
              text={t(
                'حدسِ وارنو از روی پرداخت‌های اجاره‌ات',
                'Varnu’s guess from your rent payments',
                'تخمين وارنو من دفعات إيجارك',
              )}
            />
          )}
          <DepositField {...field('rahn_amount')} />
        </>
      )}
      {isAsked('role') && choice('household_role')}
      {isAsked('householdSize') && <HouseholdSizeField {...field('household_size')} />}
      {isAsked('income') && choice('income_source')}
      {isAsked('payday') && (
        <>
          <PaydayField {...field('payday_day')} />
          {isGuess('payday_day', paydayGuess) && (
            <Hint
              text={t(
                'حدسِ وارنو از روی واریزهای حقوقت',
                'Varnu’s guess from your salary deposits',
                'تخمين وارنو من إيداعات راتبك',
              )}
            />
          )}
        </>
      )}
    </FormSheet>
  );
}

const Hint = ({ text }: { text: string }) => <p className="-mt-8 text-caption text-text-muted">{text}</p>;

interface ChoiceFieldProps {
  factKey: FactKey;
  value: unknown;
  onChanged: (value: string) => void;
}

function ChoiceField({ factKey, value, onChanged }: ChoiceFieldProps) {
  const t = useTexts();
  // The key must exist in factKinds. A fact without options gives an empty list instead of an
  // error.
  const { name, options = {} } = factKinds[factKey]!;
  return (
    <SelectField
      label={t(...name)}
      onChanged={onChanged}
      options={Object.entries(options).map(([option, label]) => ({ value: option, label: t(...label) }))}
      value={textOrNull(value)}
    />
  );
}
