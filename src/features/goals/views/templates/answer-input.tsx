// How a question of a ready-made goal is answered, by its kind.
import { useAtomValue } from 'jotai';
import { isoDateText } from '#core/model/jalali.ts';
import { parseDateOnly, roundedOrZero } from '#core/model/json.ts';
import type { Texts } from '#core/model/language.ts';
import { readAmount, tomanCurrencyId, wholeRials } from '#core/model/money.ts';
import { words } from '#core/model/words.ts';
import { currencyFormatterProvider, currencyScaleProvider } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { NumberStepper } from '#core/ui/fields/number-stepper.tsx';
import type { TemplateQuestion } from '../../logic/templates.ts';

interface AnswerInputProps {
  /**
   * Its kind chooses the input, and its usual value, unit and isRequired shape the ones for
   * numbers.
   */
  question: TemplateQuestion;
  /** Null while there is none. */
  answer: unknown;
  /**
   * Takes null to clear the answer. The inputs for money and numbers send null in place of 0, so a
   * zero is not kept as an answer.
   */
  onAnswered: (answer: unknown) => void;
  /** A choice is a whole answer: the next question may come. */
  onChosen: () => void;
}

/**
 * Whatever is not a choice, a yes or no, money or a date is taken as a number. Stepper or typed
 * field is decided by the usual value and not by the current answer, so the input does not change
 * under the person's hands: a usual 4 gives the stepper, while 50 or 300 gives the field.
 */
export function AnswerInput(props: AnswerInputProps) {
  const { question, answer, onAnswered } = props;
  const t = useTexts();
  if (question.kind === 'choice' || question.kind === 'boolean') return <Choice {...props} />;
  if (question.kind === 'money') return <Money {...props} />;
  if (question.kind !== 'date')
    return roundedOrZero(question.usual) >= many ? <Many {...props} /> : <Count {...props} />;
  return (
    <DateField
      label={t(...words.date)}
      onChanged={(date) => onAnswered(isoDateText(date))}
      onClear={() => onAnswered(null)}
      value={parseDateOnly(answer)}
    />
  );
}

function Choice({ question, answer, onAnswered, onChosen }: AnswerInputProps) {
  const t = useTexts();
  const yesOrNo = [
    { value: 'true', label: t('آره', 'Yes', 'نعم') },
    { value: 'false', label: t('نه', 'No', 'لا') },
  ];
  const isYesOrNo = question.kind === 'boolean';
  return (
    <div className="flex flex-wrap justify-center gap-10">
      {(isYesOrNo ? yesOrNo : question.options).map(({ value, label }) => (
        <ChoiceChip
          key={value}
          label={label}
          onPress={() => {
            // Chips carry text, so a yes or no goes out as a real boolean and comes back through
            // String(answer) for the comparison: true matches 'true'. The answer is handed over
            // before onChosen, which sets the move to the next question going.
            onAnswered(isYesOrNo ? value === 'true' : value);
            onChosen();
          }}
          selected={String(answer) === value}
        />
      ))}
    </div>
  );
}

function Money({ answer, onAnswered }: AnswerInputProps) {
  const t = useTexts();
  // Until a scale is known, amounts are shown in toman at 10 rials each.
  const scale = useAtomValue(currencyScaleProvider) ?? { currencyId: tomanCurrencyId, factor: 10 };
  const unit = useAtomValue(currencyFormatterProvider).symbolOf(scale.currencyId);
  // The answer is held in rials and shown in the chosen currency: 50,000,000 with a factor of 10
  // appears as 5000000. wholeRials turns typed text back to rials, and a result of 0 is sent as
  // null.
  const held = roundedOrZero(answer);
  return (
    <AmountField
      label={t(...words.amount)}
      onChanged={(text) => onAnswered(wholeRials(text, scale.currencyId) || null)}
      unit={unit}
      value={held > 0 ? String(held / scale.factor) : ''}
    />
  );
}

/**
 * The upper bound for typed and stepped numbers alike.
 */
const most = 1000;
/** From here on a number is typed: 300 guests would be 200 taps. */
const many = 50;

/**
 * Looked up by the unit of the question; one that is not listed, or none at all, gives undefined.
 */
const unitsIn = (t: Texts): Readonly<Record<string, string>> => ({
  person: t('نفر', 'people', 'أشخاص'),
  night: t('شب', 'nights', 'ليالٍ'),
  month: t('ماه', 'months', 'أشهر'),
  meter: t('متر', 'm²', 'م²'),
  percent: '٪',
});

/**
 * A typed number is cut to the bound, so 2500 is answered as 1000, and 0 becomes null.
 */
function Many({ question: { unit }, answer, onAnswered }: AnswerInputProps) {
  const t = useTexts();
  const value = roundedOrZero(answer);
  return (
    <AmountField
      label={t('تعداد', 'Number', 'العدد')}
      onChanged={(text) => onAnswered(Math.min(readAmount(text), most) || null)}
      unit={unitsIn(t)[unit ?? '']}
      value={value > 0 ? String(value) : ''}
    />
  );
}

function Count({ question, answer, onAnswered }: AnswerInputProps) {
  const { kind, unit, isRequired } = question;
  const t = useTexts();
  const inMonths = kind === 'months' || unit === 'month';
  const step = inMonths ? 3 : unit === 'percent' ? 5 : 1;
  // The first step up from nothing lands here, not on a single step. In months, plus on an empty
  // answer asks for 3 but 12 is answered; from there it goes to 15 or 9. Stepping down to 0
  // answers null, and for a required question min is one step, not 0.
  const first = inMonths ? 12 : unit === 'percent' ? 20 : 1;
  const value = roundedOrZero(answer);
  return (
    <div className="flex flex-col gap-8 text-center">
      <NumberStepper
        max={most}
        min={isRequired ? step : 0}
        name={question.label}
        onChanged={(next) => onAnswered(value === 0 && next > 0 ? first : next || null)}
        step={step}
        value={value}
      />
      <p className="opacity-80">
        {value > 0
          ? unitsIn(t)[inMonths ? 'month' : (unit ?? '')]
          : t('هر چی وارنو پیشنهاد کنه', 'Whatever Varnu suggests', 'ما يقترحه وارنو')}
      </p>
    </div>
  );
}
