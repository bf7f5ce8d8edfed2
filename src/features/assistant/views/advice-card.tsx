// Advice: what it is about, what drives it, what can be done, and what would make it more exact. Its amounts are tomans.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { skippedFactsProvider } from '#core/live/facts.ts';
import { InsightFeedback } from '#core/live/insight-feedback.tsx';
import type { Advice, Driver, Range, Step } from '#core/model/assistant-advice.ts';
import { formatNumber, formatPercent, toLatinDigits } from '#core/model/format.ts';
import { hideBalanceProvider, useMoney, useServerText } from '#core/money/index.ts';
import { goToRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { NotesBox } from '#core/ui/cards/notes-box.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { everyTransaction } from '#features/transactions/index.ts';
import { NeedCard } from './need-card.tsx';

/**
 * Lays out one advice as a card whose sections appear only where the advice has something for
 * them. The card keeps no state of its own: the parent says which steps are taken, and presses go
 * back to it through the callbacks. Drivers, the range and the steps are drawn by the components
 * further down, which share one helper that turns tomans into money texts.
 */
const familyIcons: Readonly<Record<string, IconName>> = {
  cash: 'account_balance_wallet',
  dues: 'event_note',
  spend: 'shopping_bag',
  budget: 'pie_chart',
  goal: 'flag',
  savings: 'savings',
  income: 'trending_up',
  debt: 'credit_card',
  idle: 'hourglass_empty',
  tidy: 'auto_fix_high',
};

export interface AdviceCardProps {
  advice: Advice;
  /** Numbers of the steps that were taken. */
  taken: readonly number[];
  /**
   * Gets the whole step. The card marks nothing by itself: the row turns to done only when the
   * parent puts the number of the step into taken.
   */
  onStep: (step: Step) => void;
  /** The question is asked once more, with what is known now. */
  onTold: () => void;
}

export function AdviceCard({ advice, taken, onStep, onTold }: AdviceCardProps) {
  const t = useTexts();
  const read = useServerText();
  // A need whose key is in here is left out below. It is read from an atom, so a key added there
  // removes its card without the parent's help.
  const skipped = useAtomValue(skippedFactsProvider);
  const { title, direct, recall, explain, drivers, plan, range, evidence, honesty, needs, isStale } = advice;
  // The warning about changed numbers comes before the caveats that the advice brings along. With
  // neither, the list is empty and the box isn't drawn.
  const notes = [
    ...(isStale
      ? [
          t(
            'عددها از وقتِ استوری عوض شده‌اند؛ این حسابِ امروز است',
            'The numbers changed since the story; this is today’s math',
            'تغيّرت الأرقام منذ القصة؛ هذا حساب اليوم',
          ),
        ]
      : []),
    ...honesty.map(read),
  ];
  // The large line is the direct answer if there is one, otherwise the title. The title then
  // follows in smaller type only if its words differ, so nothing is said twice. An unlisted family
  // gets the general icon. The evidence button opens the transactions narrowed to the ids in refs,
  // and is disabled where there are none to narrow to.
  return (
    <AppCard padding="p-16" raised>
      <div className="flex flex-col gap-16" data-advice>
        <div className="flex gap-12">
          <IconTile icon={familyIcons[advice.family] ?? 'insights'} size={36} />
          <div className="flex min-w-0 flex-col gap-4">
            {recall && <p className="text-caption text-primary">{read(recall)}</p>}
            <p className="text-body-large leading-[1.5] font-bold">{read(direct ?? title)}</p>
            {direct && title && title !== direct && <p className="text-body font-semibold">{read(title)}</p>}
            {explain.map((line) => (
              <p className="text-body-small leading-[1.7] text-text-secondary" key={line}>
                {read(line)}
              </p>
            ))}
          </div>
        </div>
        {range && <RangeBar range={range} />}
        {evidence && (
          <button
            className="self-start rounded-full bg-surface-muted px-12 py-6 text-caption text-text-secondary"
            disabled={evidence.refs.length === 0}
            onClick={() => goToRoute('/app/transactions', { ...everyTransaction, relatedIds: new Set(evidence.refs) })}
            type="button"
          >
            {t(
              `از روی ${evidence.count} تراکنش${evidence.period ? `ِ ${evidence.period}` : ''}`,
              `Based on ${evidence.count} transactions${evidence.period ? `, ${evidence.period}` : ''}`,
              `بناءً على ${evidence.count} معاملة${evidence.period ? `، ${evidence.period}` : ''}`,
            )}
          </button>
        )}
        {drivers.length > 0 && (
          <Part title={t('دلیل‌ها', 'What drove it', 'الأسباب')}>
            <Drivers drivers={drivers} />
          </Part>
        )}
        {plan.length > 0 && (
          <Part title={t('چه کار کنم؟', 'What can I do?', 'ماذا أفعل؟')}>
            {plan.map((step) => (
              <StepRow
                isTaken={taken.includes(step.number)}
                key={step.number}
                onPress={() => onStep(step)}
                step={step}
              />
            ))}
          </Part>
        )}
        {notes.length > 0 && <NotesBox notes={notes} />}
        {needs
          .filter(({ key }) => !skipped.has(key))
          .map((need) => (
            <NeedCard key={need.key} need={need} onTold={onTold} />
          ))}
        <InsightFeedback
          about={advice.ref ?? ''}
          code={advice.code ?? advice.family}
          question={t('این پیشنهاد مفید بود؟', 'Was this advice helpful?', 'هل كانت هذه النصيحة مفيدة؟')}
          surface="assistant.advice"
        />
      </div>
    </AppCard>
  );
}

const Part = ({ title, children }: { title: string; children: ReactNode }) => (
  <section className="flex flex-col gap-10">
    <h4 className="text-body-small font-bold text-text-secondary">{title}</h4>
    {children}
  </section>
);

/**
 * Money texts are made from rials, and a toman is ten of them: 25,000 tomans go in as 250,000. An
 * amount of an advice that bypassed this would show a tenth of its worth.
 */
const useTomans = () => {
  const money = useMoney();
  return (amount: number) => money.ofRials(amount * 10);
};

/** So far above the usual it stands out. */
const aboveUsual = 1.1;

/**
 * Draws a bar for each driver, with a marker where its usual amount lies. The label serves as the
 * key, so the labels within one advice must differ.
 */
function Drivers({ drivers }: { drivers: readonly Driver[] }) {
  const t = useTexts();
  const read = useServerText();
  const tomans = useTomans();
  const isHidden = useAtomValue(hideBalanceProvider);
  // All bars and markers share this scale. With amounts of 300 and 120 and a usual of 200 for the
  // first, it is 300: the bars fill to 1 and 0.4, and the marker stands at about 0.67. The final 0
  // keeps an empty list from giving minus infinity.
  const largest = Math.max(...drivers.flatMap(({ amount, usual }) => [amount, usual ?? 0]), 0);
  return drivers.map(({ label, amount, usual, note }) => {
    // With a usual of 200, an amount of 221 stands out and 215 doesn't. Without a usual there is
    // nothing to compare with, and the bar keeps its normal colour.
    const isHigh = usual !== null && amount > usual * aboveUsual;
    // Compared with null, so that a usual of 0 is still told. The filter drops what is absent, and
    // no separator is left dangling.
    const detail = [
      usual !== null && t(`معمولاً ${tomans(usual)}`, `Usually ${tomans(usual)}`, `عادةً ${tomans(usual)}`),
      note && read(note),
    ].filter(Boolean);
    // Where the scale is 0 nothing is divided: the bar stays empty and has no marker.
    return (
      <div className="flex flex-col gap-5 text-body-small" key={label}>
        <div className="flex items-baseline gap-x-8">
          <span className="line-clamp-1 whole-words">{read(label)}</span>
          <b className={isHigh ? 'text-warning' : ''}>{tomans(amount)}</b>
        </div>
        <ProgressTrack
          color={colorOf(isHigh ? 'warning' : 'primary')}
          height={7}
          marker={usual !== null && largest > 0 && !isHidden ? usual / largest : null}
          // Its length would tell how much more one is than another.
          value={isHidden ? 0.5 : largest > 0 ? amount / largest : 0}
        />
        {detail.length > 0 && <span className="text-caption text-text-muted">{detail.join(' · ')}</span>}
      </div>
    );
  });
}

/**
 * The track itself stays empty; only the marker tells where the likeliest value lies between the
 * two ends.
 */
function RangeBar({ range: { of, low, mid, high, unit } }: { range: Range }) {
  const t = useTexts();
  const read = useServerText();
  const language = useLanguage();
  const tomans = useTomans();
  // Whatever is not a percentage, an amount or days is told in months, so a further unit would
  // need a branch of its own here.
  const text = (value: number) => {
    if (unit === 'percent') return formatPercent(value, language, 1);
    if (unit === 'toman') {
      // The sign is taken off and said in words instead: -500 becomes the text for 500 with
      // "short" after it.
      const size = tomans(Math.abs(value));
      return value < 0 ? t(`${size} کسری`, `${size} short`, `عجز ${size}`) : size;
    }
    const number = toLatinDigits(formatNumber(value, { decimals: 1 }));
    return unit === 'day'
      ? t(`${number} روز`, `${number} days`, `${number} أيام`)
      : t(`${number} ماه`, `${number} months`, `${number} أشهر`);
  };
  // The share of the way from low to high: 10, 20 and 40 give 10 / 30, a third. Equal ends would
  // divide by zero, so the marker then goes to the middle.
  const place = high > low ? (mid - low) / (high - low) : 0.5;
  return (
    <div className="flex flex-col gap-6 text-body-small">
      {of && <span className="text-text-secondary">{read(of)}</span>}
      <b>{t(`به احتمال زیاد ${text(mid)}`, `Most likely ${text(mid)}`, `على الأرجح ${text(mid)}`)}</b>
      <ProgressTrack marker={place} markerColor={colorOf('primary')} value={0} />
      <div className="flex justify-between text-caption text-text-muted">
        <span>{text(low)}</span>
        <span>{text(high)}</span>
      </div>
    </div>
  );
}

/**
 * The keys are the kinds of action, the same ones as in the names within StepRow; a new kind needs
 * an entry in both.
 */
const actionIcons = { ask: 'chat_bubble_outline', link: 'open_in_new', draft: 'playlist_add_check' } as const;

/**
 * A step without an action has no button and is only read. A taken one shows a check in place of
 * its number, and its button is disabled so that it can't be carried out again from here.
 */
function StepRow({ step, isTaken, onPress }: { step: Step; isTaken: boolean; onPress: () => void }) {
  const t = useTexts();
  const language = useLanguage();
  const read = useServerText();
  const tomans = useTomans();
  const { number, title, effect, effectText, why, tradeOff, action } = step;
  // Words about the effect win over its number. Without words, an effect of 0 or less shows no
  // line at all.
  const worth = effectText ? read(effectText) : effect > 0 ? tomans(effect) : null;
  // Used when the action brings no label of its own, or an empty one. Once the step is taken,
  // "Done" replaces either.
  const names = {
    link: t('باز کن', 'Open', 'افتح'),
    ask: t('بپرس', 'Ask', 'اسأل'),
    draft: t('انجامش بده', 'Do it', 'نفّذها'),
  };
  return (
    <div className="flex flex-wrap gap-12 rounded-16 bg-surface-muted p-12">
      <span
        className={`grid size-26 shrink-0 place-items-center rounded-full text-caption font-bold text-on-primary ${isTaken ? 'bg-success' : 'bg-primary-deep'}`}
      >
        {isTaken ? <Icon name="check" size={16} /> : formatNumber(number, { language })}
      </span>
      <div className="flex min-w-0 grow basis-[9rem] flex-col items-start gap-4">
        <b className="text-body leading-[1.5]">{read(title)}</b>
        {worth && (
          <span className="text-body-small font-bold text-success">
            {t(`اثرِ این کار: ${worth}`, `Impact: ${worth}`, `أثر هذه الخطوة: ${worth}`)}
          </span>
        )}
        {why && <p className="text-body-small text-text-secondary">{read(why)}</p>}
        {tradeOff && (
          <p className="text-caption text-text-muted">
            {t(`هزینه‌اش: ${read(tradeOff)}`, `Trade-off: ${read(tradeOff)}`, `الثمن: ${read(tradeOff)}`)}
          </p>
        )}
        {action && (
          <div className="pt-6">
            <AppButton
              disabled={isTaken}
              icon={isTaken ? 'check' : actionIcons[action.kind]}
              label={isTaken ? t('انجام شد', 'Done', 'تم') : (action.label && read(action.label)) || names[action.kind]}
              onPress={onPress}
              size="sm"
              variant={isTaken ? 'ghost' : action.kind === 'draft' ? 'primary' : 'outline'}
            />
          </div>
        )}
      </div>
    </div>
  );
}
