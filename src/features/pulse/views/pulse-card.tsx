// How the household's money is doing, in one sentence; what deserves a look; and what is worth doing today.
import { useAtomValue } from 'jotai';
import { spendingAnswer } from '#core/model/advice/may-spend.ts';
import type { BiteTone } from '#core/model/enums.ts';
import { relativeTimeText } from '#core/model/relative-time.ts';
import { type HomeCardProps, Slot } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard, type AppCardVariant } from '#core/ui/cards/app-card.tsx';
import { CardLine } from '#core/ui/cards/card-line.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { wordingProvider } from '#features/reports/index.ts';
import type { Attention } from '../logic/attention.ts';
import { attentionText } from '../logic/attention-texts.ts';
import type { Pulse } from '../logic/pulse.ts';
import { ageProvider } from '../store/age.ts';
import { cardFactsProvider } from '../store/card.ts';
import { showAttention, showPulseExplanation } from './explain.ts';
import { TodayTasks } from './today-tasks.tsx';

/**
 * How the month's tone colours the card and the icon of its headline. `neutral` keeps the plain
 * surface, which the card also has while there is no answer.
 */
const looks: Readonly<
  Record<BiteTone, { readonly variant: AppCardVariant; readonly icon: IconName; readonly ink: string }>
> = {
  ok: { variant: 'success', icon: 'sentiment_satisfied', ink: 'text-success' },
  watch: { variant: 'warning', icon: 'sentiment_neutral', ink: 'text-warning' },
  risk: { variant: 'danger', icon: 'sentiment_dissatisfied', ink: 'text-danger' },
  neutral: { variant: 'surface', icon: 'monitor_heart', ink: 'text-text-secondary' },
};

/**
 * Waits for the facts, then shows the headline or, without a pulse, an invitation to add data. The
 * small size stops there, apart from the note on age; the larger one adds the unknown day, one
 * line of attention and the tasks.
 */
export function PulseHomeCard({ card }: HomeCardProps) {
  const facts = useAtomValue(cardFactsProvider);
  const wording = useAtomValue(wordingProvider);
  const isSmall = card.size === 'small';
  // The hooks stand above this return because React needs the same ones in each render.
  if (!facts) return <SkeletonBar height={isSmall ? 110 : 170} radius={16} />;
  const { pulse, attention, tasks, areDuesKnown } = facts;
  const answer = pulse && spendingAnswer(pulse, wording);
  const variant = answer ? looks[answer.month.tone].variant : 'surface';
  // Looks at the day as well as the month, unlike the colour of the card. A month that is `ok`
  // with a day at `watch` gives a green card, yet the tasks below may not say that all is clear. A
  // tone that is missing counts as calm.
  const isCalm = ![answer?.month.tone, answer?.day?.tone].some((tone) => tone === 'watch' || tone === 'risk');
  // The card can be tapped only with a pulse, as there is nothing to explain otherwise. The tasks
  // wait until the dues are known, unless some are there already: an empty list before that would
  // claim that nothing is left to do.
  return (
    <AppCard onPress={pulse ? showPulseExplanation : undefined} padding={isSmall ? 'p-14' : 'p-16'} variant={variant}>
      {pulse ? <Headline isSmall={isSmall} pulse={pulse} /> : <Invitation isDataHere={areDuesKnown} />}
      {!isSmall && (
        <>
          {pulse && !pulse.isDayKnown && <Slot name="unknownDay" />}
          {pulse && <AttentionLine attention={attention} hasDueTask={tasks.some(({ kind }) => kind === 'dueSoon')} />}
          {(areDuesKnown || tasks.length > 0) && <TodayTasks facts={facts} isAllWell={facts.isAllWell && isCalm} />}
        </>
      )}
      <AgeNote />
    </AppCard>
  );
}

/**
 * Asks for the answer again rather than taking it from the card, so it needs a pulse that is
 * there. The small size drops the icon and the sentence about the day and cuts the text after six
 * lines.
 */
function Headline({ pulse, isSmall }: { pulse: Pulse; isSmall: boolean }) {
  const wording = useAtomValue(wordingProvider);
  const { month, day } = spendingAnswer(pulse, wording);
  const { text, tone } = month;
  if (isSmall) return <p className="line-clamp-6 text-body leading-[1.6] font-bold">{text}</p>;
  return (
    <div className="flex gap-8 text-body leading-[1.6]">
      <Icon className={looks[tone].ink} name={looks[tone].icon} size={24} />
      <p>
        <span className="block font-bold">{text}</span>
        {day && <span className="block text-caption text-text-secondary">{day.text}</span>}
      </p>
    </div>
  );
}

/**
 * Asks for an account or a transaction only once the data is here; before that, a household that
 * has both would be told to add them.
 */
function Invitation({ isDataHere }: { isDataHere: boolean }) {
  const t = useTexts();
  return (
    <p className="text-body leading-[1.6]">
      {isDataHere
        ? t(
            'یک حساب یا تراکنش اضافه کن تا بگویم وضع پولت چطور است.',
            'Add an account or a transaction and I’ll tell you how your money is doing.',
            'أضف حسابًا أو معاملة لأخبرك كيف حال مالك.',
          )
        : t(
            'وقتی اطلاعاتت برسد، می‌گویم وضع پولت چطور است.',
            'Once your data is here, I’ll tell you how your money is doing.',
            'عندما تصل بياناتك سأخبرك كيف حال مالك.',
          )}
    </p>
  );
}

interface AttentionLineProps {
  attention: readonly Attention[];
  /** The tasks below speak of dues already. */
  hasDueTask: boolean;
}

function AttentionLine({ attention, hasDueTask }: AttentionLineProps) {
  const wording = useAtomValue(wordingProvider);
  // Takes the first item in the given order, passing over `dueSoon` when a task already covers it.
  // With `dueSoon` before a praise, the praise is shown if there is such a task, and the due if
  // there is none.
  const item = attention.find(({ kind }) => kind !== 'dueSoon' || !hasDueTask);
  if (!item) return null;
  const { icon, title } = attentionText(item, wording);
  return (
    <CardLine icon={icon} onPress={() => showAttention(item)}>
      {title}
    </CardLine>
  );
}

/** Other phones of the family may have recorded something since then. */
function AgeNote() {
  const t = useTexts();
  const language = useLanguage();
  const since = useAtomValue(ageProvider);
  if (!since) return null;
  // The age is already worded in the current language, so the same text can stand in all three
  // templates, of which `t` picks one.
  const age = relativeTimeText(since.lastSynced, language, since.at);
  return <p className="pt-8 text-caption text-text-muted">{t(`به‌روزِ ${age}`, `as of ${age}`, `حتى ${age}`)}</p>;
}
