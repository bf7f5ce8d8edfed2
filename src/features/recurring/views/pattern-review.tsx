// Turns something that a household pays again and again into a recurring payment, in a few questions.
import { useAtomValue, useSetAtom } from 'jotai';
import { type ReactNode, useState } from 'react';
import { formatJalaliDayMonth } from '#core/model/jalali.ts';
import type { RecurringPatternCandidate } from '#core/model/recurring-patterns.ts';
import { words } from '#core/model/words.ts';
import { usePlainMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { SurfaceCard } from '#core/ui/cards/accent-surfaces.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { FlowEnd, FlowQuestion } from '#core/ui/pages/flow-pages.tsx';
import { FlowChoiceTile, FlowPage, GuidedFlowFrame, showGuidedFlow } from '#core/ui/pages/guided-flow.tsx';
import { SceneHero } from '#core/ui/scenes/scene-hero.tsx';
import { lightColors } from '#core/ui/theme/palette.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { dismissedPatternsProvider } from '../store/rules.ts';
import { openRecurringForm } from './open-rule-form.tsx';
import { prefillOf } from './pattern-prefill.ts';
import { usePatternLook } from './use-pattern-look.ts';

/**
 * The flow's own close function becomes onClose, so the pages can end the flow without knowing how
 * it is shown.
 */
export const showPatternReview = (candidates: readonly RecurringPatternCandidate[]) =>
  showGuidedFlow((close) => <PatternReview candidates={candidates} onClose={close} />);

/**
 * The order matters twice: progress is the index in this list, and 'pick' must stay first because
 * it is cut off by slice(1) when there is nothing to choose.
 */
const steps = ['pick', 'occurrences', 'amountMode', 'confirmMode', 'done'] as const;

/**
 * The list should not be empty: the first page would then have no tile to press, and
 * openRecurringPatternReview returns early in that case.
 */
interface PatternReviewProps {
  candidates: readonly RecurringPatternCandidate[];
  onClose: () => void;
}

/**
 * Holds the answers of all pages, while the pages themselves just show values and report presses.
 * Nothing is saved along the way: the answers become the prefill of the recurring payment form,
 * and the flow reaches 'done' after that form has saved.
 */
function PatternReview({ candidates, onClose }: PatternReviewProps) {
  const t = useTexts();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const dismiss = useSetAtom(dismissedPatternsProvider);
  // A single candidate is chosen from the start, and the step below then begins at 'occurrences'.
  // These are initial values, so a later change of the candidates prop does not reset them.
  const [pattern, setPattern] = useState(candidates.length === 1 ? candidates[0] : undefined);
  const [step, setStep] = useState<(typeof steps)[number]>(pattern ? 'occurrences' : 'pick');
  const [amountMode, setAmountMode] = useState('fixed');
  const [confirmMode, setConfirmMode] = useState('manual');
  const [busy, setBusy] = useState(false);
  // Keeps the progress honest when the first page is skipped: 'occurrences' is index 0 of 4 with
  // one candidate, but index 1 of 5 with several.
  const used = candidates.length === 1 ? steps.slice(1) : steps;

  // Opens the form over the flow and waits for it. Closing it without saving gives undefined, so
  // the person stays on the confirmation page with their answers and can press the button again.
  const create = async (chosen: RecurringPatternCandidate) => {
    setBusy(true);
    // The two answers come after the spread, so they would win over fields of the same name from
    // the pattern.
    const prefill = { ...prefillOf(chosen, categoriesById), amountMode, confirmMode };
    // Cleared in finally, so the button does not stay busy when the form fails to load or ends
    // with an error.
    const saved = await openRecurringForm({ prefill }).finally(() => setBusy(false));
    if (saved) setStep('done');
  };
  return (
    <GuidedFlowFrame
      color={step === 'done' ? lightColors.success : lightColors.info}
      onClose={onClose}
      pageKey={step}
      stepCount={used.length}
      stepIndex={used.indexOf(step)}
    >
      {step === 'pick' || !pattern ? (
        <PickPage
          candidates={candidates}
          onPicked={(picked) => {
            // Both updates belong to one press and are rendered together. The step alone would not
            // be enough, since the condition above falls back to the pick page while there is no
            // pattern.
            setPattern(picked);
            setStep('occurrences');
          }}
        />
      ) : step === 'occurrences' ? (
        <OccurrencesPage
          onDismissed={() => {
            // The key is remembered, and recurringCandidatesProvider filters by it from then on.
            // Patterns that share this key but have another title disappear with it.
            dismiss(pattern.key);
            onClose();
          }}
          onNext={() => setStep('amountMode')}
          pattern={pattern}
        />
      ) : step === 'amountMode' ? (
        <AmountModePage
          onChosen={(mode) => {
            setAmountMode(mode);
            // An amount that varies is not combined with automatic recording, so the form cannot
            // be prefilled with that pair. Going back to 'fixed' leaves 'manual' in place.
            if (mode === 'variable') setConfirmMode('manual');
          }}
          onNext={() => setStep('confirmMode')}
          value={amountMode}
        />
      ) : step === 'confirmMode' ? (
        <ConfirmModePage
          busy={busy}
          mayBeAuto={amountMode !== 'variable'}
          onChosen={setConfirmMode}
          onCreate={() => void create(pattern)}
          value={confirmMode}
        />
      ) : (
        <FlowEnd
          scene={{ name: 'recurringDue', share: 0.3 }}
          body={t(
            'از این به بعد وارنو خودش این الگو را دنبال می‌کند',
            'From now on Varnu tracks this pattern for you',
            'من الآن يتابع وارنو هذا النمط من أجلك',
          )}
          label={t('باشه', 'Got it', 'حسنًا')}
          onClose={onClose}
          title={t('تمام شد', 'All set', 'تم')}
        />
      )}
    </GuidedFlowFrame>
  );
}

/**
 * onPicked receives the whole pattern and not its key, because a key may stand for several
 * patterns.
 */
interface PickPageProps {
  candidates: readonly RecurringPatternCandidate[];
  onPicked: (pattern: RecurringPatternCandidate) => void;
}

function PickPage({ candidates, onPicked }: PickPageProps) {
  const t = useTexts();
  // The hook runs once here and returns a plain function, which can then be called for as many
  // patterns as the list holds.
  const lookOf = usePatternLook(usePlainMoney());
  return (
    <FlowPage
      body={t(
        'چند الگو توی تراکنش‌هات پیدا کردیم',
        'We found a few patterns in your transactions',
        'وجدنا عدة أنماط في معاملاتك',
      )}
      hero={<SceneHero icon="event_repeat" scene={{ name: 'recurringDue', share: 0.22 }} />}
      title={t(
        'کدوم یکی رو می‌خوای تکرارشونده کنی؟',
        'Which one do you want to make recurring?',
        'أي واحد تريد جعله متكررًا؟',
      )}
    >
      <div className="grid grid-cols-2 gap-10">
        {candidates.map((pattern) => {
          const { icon, title, amount } = lookOf(pattern);
          return (
            <FlowChoiceTile
              detail={amount}
              icon={icon}
              // Patterns that differ only in their title share a key.
              key={`${pattern.key}|${pattern.title}|${pattern.currencyId}`}
              label={title}
              onPress={() => onPicked(pattern)}
            />
          );
        })}
      </div>
    </FlowPage>
  );
}

/**
 * onNext keeps the pattern and goes on; onDismissed gives it up for good, although its button
 * carries the words for "not now".
 */
interface OccurrencesPageProps {
  pattern: RecurringPatternCandidate;
  onNext: () => void;
  onDismissed: () => void;
}

/**
 * Shows the evidence for the pattern before anything is asked about it: how often it came, when
 * last, and the usual amount.
 */
function OccurrencesPage({ pattern, onNext, onDismissed }: OccurrencesPageProps) {
  const t = useTexts();
  const language = useLanguage();
  const { title, amount } = usePatternLook(usePlainMoney())(pattern);
  const { count } = pattern;
  // The icon name doubles as the React key of its row below, so no two rows may use the same icon.
  // The bdi elements isolate dates and amounts, so their direction does not disturb the text
  // around them.
  const rows: readonly (readonly [icon: IconName, text: ReactNode])[] = [
    ['repeat', t(`${count} بار تکرار شده`, `Repeated ${count} times`, `تكرر ${count} مرات`)],
    [
      'event_repeat',
      <>
        {t('آخرین‌بار: ', 'Last time: ', 'آخر مرة: ')}
        <bdi>{formatJalaliDayMonth(pattern.lastDate, language)}</bdi>
      </>,
    ],
    [
      'payments',
      <>
        {t('مبلغِ معمول: ', 'Usual amount: ', 'المبلغ المعتاد: ')}
        <bdi>{amount}</bdi>
      </>,
    ],
  ];
  return (
    <FlowQuestion
      body={title}
      icon="event_repeat"
      scene={{ name: 'recurringDue', share: 0.28 }}
      label={t(...words.next)}
      labelIcon="arrow_forward"
      onAnswer={onNext}
      onOther={onDismissed}
      otherLabel={t(...words.notNow)}
      title={t('این‌ها رو هر ماه پرداخت کردی', 'You’ve paid this every month', 'دفعت هذا كل شهر')}
    >
      <SurfaceCard padding="px-16 py-8">
        <ul className="flex flex-col">
          {rows.map(([icon, text]) => (
            <li className="flex items-center gap-12 py-10" key={icon}>
              <Icon name={icon} size={20} />
              <span className="min-w-0">{text}</span>
            </li>
          ))}
        </ul>
      </SurfaceCard>
    </FlowQuestion>
  );
}

/**
 * value is the parent's current choice. onChosen reports a press without leaving the page; moving
 * on is left to onNext.
 */
interface AmountModePageProps {
  value: string;
  onChosen: (mode: string) => void;
  onNext: () => void;
}

/**
 * Keeps no state of its own: a press goes up through onChosen and returns as value, which marks
 * the tile. Since the parent starts with 'fixed', the next button has an answer even when no tile
 * was pressed.
 */
function AmountModePage({ value, onChosen, onNext }: AmountModePageProps) {
  const t = useTexts();
  return (
    <FlowQuestion
      body={t(
        'اگه مثلِ قسط دیجی‌پی/اسنپ هر دفعه فرق می‌کنه، متغیر را بزن',
        'If it varies like a DigiPay/Snapp installment, pick variable',
        'إذا كان يتغير كتقسيط، اختر متغير',
      )}
      icon="payments"
      scene={{ name: 'recurringDue', share: 0.22 }}
      label={t(...words.next)}
      labelIcon="arrow_forward"
      onAnswer={onNext}
      title={t(
        'مبلغش هر بار ثابته یا فرق می‌کنه؟',
        'Is the amount fixed or does it change?',
        'هل المبلغ ثابت أم يتغير؟',
      )}
    >
      <div className="flex gap-10">
        <FlowChoiceTile
          icon="push_pin"
          label={t('مبلغ ثابت', 'Fixed amount', 'مبلغ ثابت')}
          onPress={() => onChosen('fixed')}
          selected={value === 'fixed'}
        />
        <FlowChoiceTile
          icon="show_chart"
          label={t('مبلغ متغیر', 'Variable amount', 'مبلغ متغير')}
          onPress={() => onChosen('variable')}
          selected={value === 'variable'}
        />
      </div>
    </FlowQuestion>
  );
}

/**
 * mayBeAuto is false for a variable amount. busy covers the time from pressing the button until
 * the form has closed.
 */
interface ConfirmModePageProps {
  value: string;
  mayBeAuto: boolean;
  busy: boolean;
  onChosen: (mode: string) => void;
  onCreate: () => void;
}

/**
 * The last question before the form opens. Its button calls onCreate, which does not save by
 * itself but hands the answers to the form.
 */
function ConfirmModePage({ value, mayBeAuto, busy, onChosen, onCreate }: ConfirmModePageProps) {
  const t = useTexts();
  // Built on each render because the texts follow the current language; mode is the value that is
  // stored and compared, so it must not be translated.
  const modes = [
    {
      mode: 'auto',
      icon: 'bolt',
      label: t('ثبت خودکار', 'Auto', 'تسجيل تلقائي'),
      explanation: t(
        'سرِ موعد خودش تراکنش می‌سازه، بدونِ پرسیدن',
        'Creates the transaction on the due date, no asking',
        'ينشئ المعاملة في تاريخ الاستحقاق دون سؤال',
      ),
    },
    {
      mode: 'manual',
      icon: 'touch_app',
      label: t('با تأیید من', 'Confirm first', 'بتأكيدي'),
      explanation: t(
        'فقط وقتی دکمه‌ی «پرداخت شد» را بزنی ثبت می‌شود',
        'Only recorded once you tap “Paid”',
        'يسجَّل فقط عند ضغط «تم الدفع»',
      ),
    },
  ] as const;
  return (
    <FlowQuestion
      body={t('هر کدوم رو بزن توضیحش زیرش میاد', 'Tap each one to see what it means', 'اضغط على كل خيار لرؤية شرحه')}
      busy={busy}
      icon="touch_app"
      scene={{ name: 'recurringDue', share: 0.22 }}
      label={t('بساز', 'Create', 'إنشاء')}
      labelIcon="check"
      onAnswer={onCreate}
      title={t(
        'وارنو خودش ثبت کنه یا با تأییدِ تو؟',
        'Record it automatically, or with your confirmation?',
        'تسجيل تلقائي أم بتأكيدك؟',
      )}
    >
      {modes.map(({ mode, icon, label, explanation }) => {
        // Switches off the automatic choice alone. For a variable amount its block is dimmed and
        // inert, so it takes neither presses nor focus, while the manual one stays usable and is
        // already selected.
        const isOff = mode === 'auto' && !mayBeAuto;
        return (
          <div className={`flex flex-col gap-8 ${isOff ? 'opacity-50' : ''}`} inert={isOff} key={mode}>
            <FlowChoiceTile icon={icon} label={label} onPress={() => onChosen(mode)} selected={value === mode} />
            <p className="text-center text-caption opacity-80">{explanation}</p>
          </div>
        );
      })}
    </FlowQuestion>
  );
}
