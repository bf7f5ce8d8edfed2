// Where a debt went: what the payments took off, what inflation did, and what is left.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { formatPercent } from '#core/model/format.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { ShareBar } from '#core/ui/charts/share-bar.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { colorOf, tintOf } from '#core/ui/theme/palette.ts';
import { type DebtBreakdown as Breakdown, isInflationNoteworthy } from '../../logic/unit-figures.ts';
import { laterStartText, unitName } from '../../logic/units.ts';
import { type MeasuredPlan, unitWriterProvider } from '../../store/units.ts';

/**
 * Both are needed: the breakdown has the figures, and the measured plan gives their unit, today's
 * price and the start of the comparison.
 */
interface BreakdownProps {
  measured: MeasuredPlan;
  breakdown: Breakdown;
}

/**
 * Shows the parts of the debt twice, as a bar and as a list of buttons below it, both built from
 * the same array so that colors and order agree. Pressing a part picks it out by fading the others
 * in both places.
 */
export function DebtBreakdown({ measured, breakdown }: BreakdownProps) {
  const { unit, measure } = measured;
  const { start, paid, inflation, owed } = breakdown;
  const t = useTexts();
  const language = useLanguage();
  // Covers amounts while the person hides them. The percent shares don't go through it and stay
  // readable.
  const units = useAtomValue(unitWriterProvider);
  // Holds the label of the chosen part, or undefined when none is chosen.
  const [selected, setSelected] = useState<string>();
  const name = unitName(t, unit);
  const day = laterStartText(measure, language);
  const whole = units(start, unit);
  // The label is also the key in the bar and the list and the mark of the selection, so the labels
  // must differ from each other in every language. Inflation is a part only when it took something
  // off; a negative amount can't be drawn as a piece of a bar, so that entry becomes false and the
  // filter removes it. The note at the end tells of such a rise instead.
  const parts = [
    {
      value: paid,
      color: colorOf('info'),
      label: t('قسط‌هایی که دادی', 'Installments you paid', 'الأقساط التي دفعتها'),
      caption: t(
        `هر قسط به قیمت ${name} در همان روز پرداخت`,
        `Each at the price of ${name} on the day you paid`,
        `كل قسط بسعر ${name} يوم دفعه`,
      ),
    },
    inflation > 0 && {
      value: inflation,
      color: colorOf('success'),
      label: t('سهم تورم', 'Inflation’s share', 'حصة التضخم'),
      caption: t(
        `${name} گران شد، پس همان بدهی ${name} کمتری شد`,
        `Prices rose, so the same debt is worth less ${name}`,
        `ارتفع سعر ${name}، فصار الدين نفسه يساوي ${name} أقل`,
      ),
    },
    {
      value: owed,
      color: colorOf('gold'),
      label: t('هنوز مانده', 'Still owed', 'ما زال متبقيًا'),
      caption: t(`به قیمت امروز ${name}`, `At today’s price of ${name}`, `بسعر ${name} اليوم`),
    },
  ].filter((part) => part !== false);
  // Sums the parts that are shown instead of using start, so that the percents add up to a whole
  // even when inflation is left out. With 30 paid, inflation of -10 and 80 owed, the total is 110,
  // and the shares are about 27 and 73 percent.
  const total = parts.reduce((sum, { value }) => sum + value, 0);
  // With nothing selected no part fades; the first check is what keeps all of them at full color
  // then.
  const isFaded = (label: string) => selected !== undefined && selected !== label;
  return (
    <section className="flex flex-col gap-12">
      <PartHeading>
        {day
          ? t(
              `بدهی‌ات در ${day} (${whole}) کجا رفت؟`,
              `Where did the ${whole} you owed on ${day} go?`,
              `أين ذهب دين ${day} (${whole})؟`,
            )
          : t(
              `بدهی روز وام (${whole}) کجا رفت؟`,
              `Where did the ${whole} you owed on loan day go?`,
              `أين ذهب دين يوم القرض (${whole})؟`,
            )}
      </PartHeading>
      <ShareBar
        height={14}
        parts={parts.map(({ label, value, color }) => ({
          key: label,
          value,
          color: isFaded(label) ? tintOf(color, 25) : color,
        }))}
      />
      <div>
        {parts.map(({ label, caption, value, color }) => (
          <Button
            aria-pressed={selected === label}
            className={`flex w-full items-start gap-10 rounded-12 p-8 text-start transition-opacity ${isFaded(label) ? 'opacity-60' : ''}`}
            key={label}
            onPress={() => {
              tick();
              // A second press on the same part lets go of it and brings back the plain view.
              setSelected(selected === label ? undefined : label);
            }}
            style={selected === label ? { background: tintOf(color, 10) } : undefined}
          >
            <span className="mt-6 size-10 shrink-0 rounded-[3px]" style={{ background: color }} />
            <span className="whole-words">
              <span className="block font-bold">{label}</span>
              <span className="block text-caption text-text-secondary">{caption}</span>
            </span>
            <span className="text-end">
              <Amount className="block font-bold" text={units(value, unit)} />
              <span className="text-caption text-text-secondary">{formatPercent((value / total) * 100, language)}</span>
            </span>
          </Button>
        ))}
      </div>
      {isInflationNoteworthy(breakdown) && <InflationNote breakdown={breakdown} measured={measured} />}
    </section>
  );
}

/**
 * Puts the effect of inflation into one sentence. It stands below the full breakdown and, in the
 * folded card, on its own. It doesn't check whether the effect is worth telling, so callers have
 * to ask isInflationNoteworthy first.
 */
export function InflationNote({ measured: { unit, measure }, breakdown: { inflation } }: BreakdownProps) {
  const t = useTexts();
  const money = useMoney();
  const units = useAtomValue(unitWriterProvider);
  // Positive inflation means that it took part of the debt away; this one sign picks the color,
  // the icon and the sentence.
  const helped = inflation > 0;
  const name = unitName(t, unit);
  const amount = units(inflation, unit);
  // Inflation is counted in the unit, so today's price of one unit turns it into rials: 2 units at
  // 500 rials are 1000. Just the sentence for a lighter debt uses it.
  const worth = money.ofRials(inflation * measure.todayUnitPrice);
  return (
    <p
      className={`flex gap-8 rounded-12 p-12 font-bold ${helped ? 'bg-success-soft text-success' : 'bg-danger-soft text-danger'}`}
    >
      <Icon className="mt-2" name={helped ? 'lightbulb' : 'warning'} size={18} />
      {helped
        ? t(
            `تورم ${amount} از بدهی‌ات را برایت صاف کرد؛ یعنی حدود ${worth} به قیمت امروز.`,
            `Inflation paid off ${amount} of your debt for you, about ${worth} at today’s price.`,
            `سدّد التضخم عنك ${amount} من دينك، أي نحو ${worth} بسعر اليوم.`,
          )
        : t(
            `${name} ارزان‌تر شده و بدهی‌ات به ${name} ${amount} سنگین‌تر شده است.`,
            `Your debt is ${amount} heavier, because the price of ${name} fell.`,
            `انخفض سعر ${name}، فصار دينك بـ${name} أثقل بمقدار ${amount}.`,
          )}
    </p>
  );
}
