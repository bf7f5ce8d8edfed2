// The analysis of a plan in a line each, below its summary; a press opens the whole.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { formatPercent } from '#core/model/format.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import type { ReadableColor } from '#core/ui/theme/palette.ts';
import type { FreedomDay } from '../../logic/freedom.ts';
import { freedomTitle, leftOfText } from '../../logic/texts.ts';
import { debtBreakdownOf, isInflationNoteworthy, remainingInUnits } from '../../logic/unit-figures.ts';
import { debtInUnitTitle, laterStartText, unitIcon, unitName } from '../../logic/units.ts';
import type { Analysis, ValuedLoan } from '../../store/analysis.ts';
import { type MeasuredPlan, unitWriterProvider } from '../../store/units.ts';
import { useVerdict } from './loan-value-card.tsx';

/**
 * The text is a finished string, so each tile formats its own figures; children is for a chip
 * below it.
 */
interface TileProps {
  icon: IconName;
  tone: ReadableColor;
  title: string;
  text: string;
  onOpen: () => void;
  children?: ReactNode;
}

/**
 * The whole card is the button. The arrow is mirrored in right-to-left languages, so that it
 * points onward there as well.
 */
const Tile = ({ icon, tone, title, text, onOpen, children }: TileProps) => (
  <AppCard onPress={onOpen} padding="p-12" raised={false}>
    <div className="capped-growth flex items-center gap-12">
      <IconTile icon={icon} tone={tone} />
      <div className="flex whole-words flex-col items-start gap-2">
        <p className="text-body font-bold">{title}</p>
        <p className="text-caption text-text-secondary">{text}</p>
        {children}
      </div>
      <Icon className="text-icon-muted rtl:-scale-x-100" name="chevron_right" size={20} />
    </div>
  </AppCard>
);

/**
 * Gives all tiles the same onOpen, so a press on any of them leads to the same place. Parts that
 * the analysis lacks are left out, and a debt still being read shows no placeholder here. With no
 * tile at all the container is empty and hides itself, which keeps it from taking up a gap in the
 * layout around it.
 */
export function AnalysisTiles({ analysis, onOpen }: { analysis: Analysis; onOpen: () => void }) {
  const { loan, freedom, debt } = analysis;
  return (
    <div className="flex flex-col gap-8 empty:hidden">
      {loan && <LoanTile {...loan} onOpen={onOpen} />}
      {freedom && <FreedomTile freedom={freedom} onOpen={onOpen} />}
      {debt && <DebtTile measured={debt} onOpen={onOpen} />}
    </div>
  );
}

type Opens = Pick<TileProps, 'onOpen'>;

/**
 * From the verdict on a loan to the color of its tile. A new verdict needs an entry here, or the
 * lookup in LoanTile no longer compiles.
 */
const meanings = { benefit: 'success', neutral: 'neutral', costly: 'danger' } as const;

/**
 * Takes onOpen off first, so that what remains is just the valued loan that useVerdict expects.
 */
function LoanTile({ onOpen, ...loan }: ValuedLoan & Opens) {
  // The same hook serves the full card, so tile and card can't disagree about a loan.
  const { verdict, title, text } = useVerdict(loan);
  return (
    <Tile tone={meanings[verdict]} icon={unitIcon(loan.measured.unit)} onOpen={onOpen} text={text} title={title} />
  );
}

function FreedomTile({ freedom: { progress, schedule }, onOpen }: { freedom: FreedomDay } & Opens) {
  const t = useTexts();
  const language = useLanguage();
  // With a schedule the tile names the last day and the installments left; without one it falls
  // back to progress. That is a fraction, while formatPercent wants percents: 0.4 becomes 40.
  const text = schedule
    ? `${formatJalaliDateLong(schedule.date, language)} • ${leftOfText(t, schedule.installmentsLeft, schedule.installmentCount)}`
    : formatPercent(progress * 100, language);
  return <Tile tone="primary" icon="flag" onOpen={onOpen} text={text} title={freedomTitle(t)} />;
}

function DebtTile({ measured: { unit, measure }, onOpen }: { measured: MeasuredPlan } & Opens) {
  const t = useTexts();
  const language = useLanguage();
  const units = useAtomValue(unitWriterProvider);
  // Can be missing, and then the tile still tells what remains, just without a chip.
  const breakdown = debtBreakdownOf(measure);
  // Signed share of the starting debt: a start of 50 with inflation 10 gives 0.2 and the green
  // chip with 20 percent, and inflation of -5 gives -0.1 and the red one with 10. Zero stands for
  // an unknown or unremarkable share, and neither chip is drawn.
  const share = breakdown && isInflationNoteworthy(breakdown) ? breakdown.inflation / breakdown.start : 0;
  // The sign is dropped because the wording of the chip already says whether the debt got lighter
  // or heavier.
  const percent = formatPercent(Math.abs(share) * 100, language);
  // Present when the comparison starts later than the loan; the chip then names that day, so the
  // share isn't taken for the whole life of the loan.
  const day = laterStartText(measure, language);
  return (
    <Tile
      tone="gold"
      icon={unitIcon(unit)}
      onOpen={onOpen}
      text={units(remainingInUnits(measure), unit)}
      title={debtInUnitTitle(t, unitName(t, unit))}
    >
      {share > 0 && (
        <StatusChip
          label={
            day
              ? t(
                  `تورم ${percent} را از ${day} صاف کرد`,
                  `Inflation cleared ${percent} since ${day}`,
                  `التضخّم سدّد ${percent} منذ ${day}`,
                )
              : t(`تورم ${percent} را صاف کرد`, `Inflation cleared ${percent}`, `التضخّم سدّد ${percent}`)
          }
          variant="success"
        />
      )}
      {share < 0 && (
        <StatusChip
          label={
            day
              ? t(`از ${day}، ${percent} سنگین‌تر شد`, `${percent} heavier since ${day}`, `أثقل بـ${percent} منذ ${day}`)
              : t(`${percent} سنگین‌تر شد`, `${percent} heavier`, `أثقل بـ${percent}`)
          }
          variant="danger"
        />
      )}
    </Tile>
  );
}
