// The page of each question about the household.
import { useAtomValue } from 'jotai';
import { type ComponentType, useState } from 'react';
import { factKinds } from '#core/model/fact-kinds.ts';
import type { FactKey, Facts, FactsQuestion } from '#core/model/household-facts.ts';
import type { Texts } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { useMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { ShadowPanel, SurfaceCard } from '#core/ui/cards/accent-surfaces.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import type { SceneName } from '#core/ui/scenes/scenes.ts';
import { reducesMotion } from '#core/ui/theme/motion.ts';
import { isRentPlannedProvider, payRentEachMonth } from '../store/rent-payment.ts';
import { DepositField, HouseholdSizeField, PaydayField, RentDayField, RentField } from './fact-fields.tsx';
import { choiceShownMs, StepPage } from './step-page.tsx';

/**
 * Holds a page for each question, found by its name in factPages. A page is given no known facts:
 * it gathers its answer in local state and hands it on through onAnswer as a partial set of facts,
 * or calls onSkip. Housing, role and income are plain descriptions that ChoicePage draws and
 * answers at the first tap, while rent, household size and payday have fields and a next button.
 * The rent page alone may put a second page in between, which also sets up the monthly payment.
 */
export interface QuestionProps {
  onAnswer: (answers: Facts) => void;
  onSkip: () => void;
}

/**
 * The key does two jobs: it names the fact that is answered, and it finds the labels of the
 * choices in factKinds. Each value in choices must therefore be an option of that fact there, or
 * drawing its chip throws.
 */
interface ChoiceQuestion {
  readonly key: FactKey;
  readonly icon: IconName;
  readonly scene: SceneName;
  readonly title: string;
  readonly body: string;
  readonly choices: readonly (readonly [value: string, icon: IconName])[];
}

/**
 * A function of the texts and not a constant, so that the wording follows the language at each
 * render.
 */
const housing = (t: Texts): ChoiceQuestion => ({
  key: 'housing_status',
  icon: 'home',
  scene: 'rentHouse',
  title: t('خونه‌ات اجاره‌ایه یا ملکِ خودت؟', 'Do you rent or own your home?', 'هل تستأجر منزلك أم تملكه؟'),
  body: t(
    'تا هزینه‌ی خونه رو درست حساب کنیم و برای تمدید آماده باشی.',
    'So we count housing right and you’re ready for renewal.',
    'لنحسب السكن بدقة وتكون جاهزًا للتجديد.',
  ),
  choices: [
    ['tenant', 'key'],
    ['owner', 'house'],
    ['family', 'groups'],
    ['other', 'more_horiz'],
  ],
});

const role = (t: Texts): ChoiceQuestion => ({
  key: 'household_role',
  icon: 'family_restroom',
  scene: 'mood',
  title: t('مجردی یا متأهل/سرپرستِ خانواده؟', 'Single, or married / head of a family?', 'أعزب أم متزوج / معيل أسرة؟'),
  body: t(
    'تا بدونیم خرجِ چند نفر رو حساب کنیم.',
    'So we know how many people the spending is for.',
    'لنعرف كم شخصًا يشمله الإنفاق.',
  ),
  choices: [
    ['single', 'person'],
    ['head', 'group'],
  ],
});

/**
 * The first word of each pair is the value that gets stored, so renaming one changes the data and
 * breaks its label lookup. The order here is the order of the chips.
 */
const income = (t: Texts): ChoiceQuestion => ({
  key: 'income_source',
  icon: 'account_balance_wallet',
  scene: 'safeWallet',
  title: t('درآمدت از چه راهیه؟', 'Where does your income come from?', 'من أين يأتي دخلك؟'),
  body: t(
    'تا صندوقِ اضطراری، یادآورِ پس‌انداز و پیشنهادها با درآمدت جور باشن.',
    'So your emergency fund, saving reminders and suggestions fit how you earn.',
    'ليناسب صندوق الطوارئ وتذكيرات الادخار والاقتراحات طريقة كسبك.',
  ),
  choices: [
    ['salaried', 'badge'],
    ['freelancer', 'laptop'],
    ['business', 'storefront'],
    ['retired', 'elderly'],
    ['student_none', 'school'],
    ['mixed', 'layers'],
  ],
});

const skipLabel = (t: Texts) => t('رد کردن', 'Skip', 'تخطٍّ');

/** The chosen answer is seen for a moment, then the next question comes by itself. */
function ChoicePage({ question, onAnswer, onSkip }: QuestionProps & { question: ChoiceQuestion }) {
  const t = useTexts();
  const { key, icon, scene, title, body, choices } = question;
  // Serves as the highlight and as the lock: once set, further taps are ignored and the skip
  // button is gone.
  const [picked, setPicked] = useState<string>();
  const pick = async (value: string) => {
    // Without this, a second tap during the pause would answer the question twice.
    if (picked) return;
    setPicked(value);
    // Keeps the chosen chip in view before the page is replaced; skipped when motion is reduced.
    if (!reducesMotion()) await new Promise((resolve) => setTimeout(resolve, choiceShownMs));
    // Tapping the first chip of the housing page gives { housing_status: 'tenant' }.
    onAnswer({ [key]: value });
  };
  return (
    <StepPage
      body={body}
      icon={icon}
      scene={{ name: scene }}
      secondary={picked ? undefined : { label: skipLabel(t), onPress: onSkip }}
      title={title}
    >
      <SurfaceCard radius={20}>
        <div className="flex flex-wrap justify-center gap-8">
          {choices.map(([value, choiceIcon]) => (
            <ChoiceChip
              icon={choiceIcon}
              key={value}
              label={t(...factKinds[key]!.options![value]!)}
              onPress={() => void pick(value)}
              selected={value === picked}
            />
          ))}
        </div>
      </SurfaceCard>
    </StepPage>
  );
}

const HousingPage = (props: QuestionProps) => <ChoicePage {...props} question={housing(useTexts())} />;
const RolePage = (props: QuestionProps) => <ChoicePage {...props} question={role(useTexts())} />;
const IncomePage = (props: QuestionProps) => <ChoicePage {...props} question={income(useTexts())} />;

/**
 * Two pages in one. The amounts stay in this component while the day is asked, so onAnswer runs
 * once, at the very end, with rent and deposit together.
 */
function RentPage({ onAnswer, onSkip }: QuestionProps) {
  const t = useTexts();
  const [rent, setRent] = useState(0);
  const [deposit, setDeposit] = useState(0);
  const [asksDay, setAsksDay] = useState(false);
  // Compared with false below, not just tested for being falsy: while it is undefined, the day is
  // not asked.
  const isPlanned = useAtomValue(isRentPlannedProvider);
  // Zeros are left out, as spreading false adds nothing: a rent of 250000 and no deposit give {
  // ejare_amount: 250000 }. An amount not given is thus absent, not stored as 0.
  const answers = { ...(rent > 0 && { ejare_amount: rent }), ...(deposit > 0 && { rahn_amount: deposit }) };
  // A deposit without a rent is enough to go on.
  const isAnswered = Object.keys(answers).length > 0;
  // Has to stay below the hooks, which must run in the same order at each render. The amounts are
  // handed on whether the payment was set up or put off.
  if (asksDay) return <RentDayPage onDone={() => onAnswer(answers)} rent={rent} />;
  // With a rent of 250000 and no payment planned, next opens the day page. With a deposit alone,
  // or a rent already planned, it answers directly.
  const goOn = () => (rent > 0 && isPlanned === false ? setAsksDay(true) : onAnswer(answers));
  return (
    <StepPage
      body={t(
        'تا اجاره رو توی بودجه‌ات ببینی و برای زیاد شدنش پس‌انداز کنی.',
        'So you see rent in your budget and save ahead for increases.',
        'لترى الإيجار في ميزانيتك وتدخر مسبقًا للزيادات.',
      )}
      icon="house"
      scene={{ name: 'rentHouse', share: 0.18 }}
      primary={{ label: t(...words.next), onPress: isAnswered ? goOn : undefined }}
      secondary={{ label: skipLabel(t), onPress: onSkip }}
      title={t('اجاره‌ی ماهانه‌ات چقدره؟', 'How much is your monthly rent?', 'كم إيجارك الشهري؟')}
    >
      <ShadowPanel>
        <div className="flex flex-col gap-12">
          <RentField onChanged={setRent} value={rent} />
          <DepositField onChanged={setDeposit} value={deposit} />
        </div>
      </ShadowPanel>
    </StepPage>
  );
}

/** A rent that has its day is one of the recurring payments. */
function RentDayPage({ rent, onDone }: { rent: number; onDone: () => void }) {
  const t = useTexts();
  const money = useMoney();
  // Zero means no day yet and keeps the primary button without an action; the later button is the
  // way on without a day.
  const [day, setDay] = useState(0);
  // Does not wait for the save: the person moves on at once, and a failure is shown as a message
  // afterwards. The amounts are answered even if the payment could not be stored.
  const plan = () => {
    void payRentEachMonth(rent, day).catch(showSaveFailure);
    onDone();
  };
  // The rent is in tomans and the formatter takes rials, so 250000 becomes 2500000.
  const amount = money.ofRials(rent * 10);
  return (
    <StepPage
      body={t(
        `تا هر ماه ${amount} به‌وقتش یادت بیاد و جزوِ پولِ خرجت نیاد.`,
        `So ${amount} is remembered in time each month and never counts as money to spend.`,
        `لنتذكّر ${amount} في وقته كل شهر ولا نحسبه من مال الإنفاق.`,
      )}
      icon="event_repeat"
      scene={{ name: 'rentHouse', share: 0.2 }}
      primary={{
        label: t('هر ماه حسابش کن', 'Count it every month', 'احسبه كل شهر'),
        onPress: day > 0 ? plan : undefined,
      }}
      secondary={{ label: t(...words.later), onPress: onDone }}
      title={t(
        'اجاره رو چندمِ ماه می‌دی؟',
        'On which day of the Persian month do you pay the rent?',
        'في أي يوم من الشهر الفارسي تدفع الإيجار؟',
      )}
    >
      <ShadowPanel>
        <RentDayField onChanged={setDay} value={day} />
      </ShadowPanel>
    </StepPage>
  );
}

function HouseholdSizePage({ onAnswer, onSkip }: QuestionProps) {
  const t = useTexts();
  // Starts at 2, so next works from the beginning; pressing it untouched answers with a household
  // of two.
  const [size, setSize] = useState(2);
  return (
    <StepPage
      body={t(
        'تا دستیار بتونه سهمِ هر نفر از خرج رو بگه.',
        'So the assistant can tell each person’s share of the spending.',
        'ليستطيع المساعد أن يخبرك بحصة كل فرد من الإنفاق.',
      )}
      icon="groups"
      scene={{ name: 'planSplit' }}
      primary={{ label: t(...words.next), onPress: () => onAnswer({ household_size: size }) }}
      secondary={{ label: skipLabel(t), onPress: onSkip }}
      title={t(
        'چند نفرید که از این پول خرج می‌کنید؟',
        'How many people live on this money?',
        'كم شخصًا يعيش من هذا المال؟',
      )}
    >
      <ShadowPanel>
        <HouseholdSizeField onChanged={setSize} value={size} />
      </ShadowPanel>
    </StepPage>
  );
}

/**
 * Next works without a day too, as having no fixed payday is a fair answer. It then hands over an
 * empty set, so no fact is saved, yet the question counts as passed.
 */
function PaydayPage({ onAnswer, onSkip }: QuestionProps) {
  const t = useTexts();
  const [day, setDay] = useState(0);
  return (
    <StepPage
      body={t(
        'تا بدونیم پولت تا حقوقِ بعدی می‌رسه یا نه.',
        'So we know whether your money lasts until the next payday.',
        'لنعرف هل يكفي مالك حتى الراتب القادم.',
      )}
      icon="event"
      scene={{ name: 'paydayBurst' }}
      primary={{ label: t(...words.next), onPress: () => onAnswer(day > 0 ? { payday_day: day } : {}) }}
      secondary={{ label: skipLabel(t), onPress: onSkip }}
      title={t(
        'حقوقت معمولاً چندمِ ماه واریز می‌شه؟',
        'On which day of the Persian month is your salary usually paid?',
        'في أي يوم من الشهر الفارسي يُدفع راتبك عادةً؟',
      )}
    >
      <ShadowPanel>
        <PaydayField onChanged={setDay} value={day} />
      </ShadowPanel>
    </StepPage>
  );
}

/**
 * Typed over all questions, so a new one without a page fails the type check. FactsStep uses the
 * question as the React key as well, which gives each page fresh state.
 */
export const factPages: Readonly<Record<FactsQuestion, ComponentType<QuestionProps>>> = {
  housing: HousingPage,
  rent: RentPage,
  role: RolePage,
  householdSize: HouseholdSizePage,
  income: IncomePage,
  payday: PaydayPage,
};
