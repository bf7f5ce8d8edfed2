// Whether the household's assets did better today than gold and the dollar.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { formatPercent, withSign } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { ExplainSheetBody } from '#core/ui/messages/explain-sheet-body.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { tick } from '#core/ui/theme/motion.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { benchmarksProvider } from '../../store/worth.ts';

/** By the decimal that is written: whoever owns nothing but gold is neither ahead of gold nor behind it. */
const asShown = (percent: number) => Math.round(percent * 10);

/**
 * One look for each outcome. The colour is the accent of the sheet and the text class is for the
 * button, so being behind is red in the sheet but stays muted on the page.
 */
const looks = {
  ahead: { icon: 'emoji_events', color: 'success', text: 'text-success' },
  level: { icon: 'trending_flat', color: 'neutral', text: 'text-text-muted' },
  behind: { icon: 'trending_down', color: 'danger', text: 'text-text-muted' },
} as const;

export function MarketComparison({ percent }: { percent: number }) {
  const t = useTexts();
  const language = useLanguage();
  const benchmarks = useAtomValue(benchmarksProvider);
  const [first, ...others] = benchmarks;
  // With no benchmarks there is nothing to compare with and the button is left out. After this
  // check first is a safe start value for the reduce below.
  if (!first) return null;
  // Compares with the benchmark that rose most, or fell least, today. On a tie the earlier one is
  // kept, since a later one must be strictly greater.
  const best = others.reduce((held, type) => (type.change24hPct > held.change24hPct ? type : held), first);
  // Both sides are rounded to tenths before they are subtracted. 1.24 against 1.18 gives 12 - 12 =
  // 0 and reads as level; 1.26 against 1.18 gives 13 - 12 = 1 and reads as ahead.
  const difference = asShown(percent) - asShown(best.change24hPct);
  const place = difference > 0 ? 'ahead' : difference < 0 ? 'behind' : 'level';
  const text = {
    ahead: t(`از ${best.name} جلوتری`, `Ahead of ${best.name}`, `متقدم على ${best.name}`),
    level: t(`هم‌پای ${best.name}`, `Level with ${best.name}`, `متساوٍ مع ${best.name}`),
    behind: t(`عقب‌تر از ${best.name}`, `Behind ${best.name}`, `متأخر عن ${best.name}`),
  }[place];
  const look = looks[place];
  // The sign is put on by hand and the number formatted without it, so it is not written twice.
  // Zero gets a plus.
  const signed = (value: number) => withSign((value >= 0 ? '+' : '-') + formatPercent(Math.abs(value), language, 1));
  // The sheet keeps the figures of the moment it was opened, because it closes over the values of
  // that render.
  const showRows = () =>
    showAppSheet<void>(() => (
      <AppSheetFrame title={t('مقایسه با بازار', 'Compared to the market', 'مقارنة بالسوق')}>
        <ExplainSheetBody
          accentColor={colorOf(look.color)}
          headline={text}
          icon={look.icon}
          rows={[
            { label: t('تو', 'You', 'أنت'), value: signed(percent) },
            ...benchmarks.map(({ name, change24hPct }) => ({ label: name, value: signed(change24hPct) })),
          ]}
        />
      </AppSheetFrame>
    ));
  return (
    <Button
      className={`flex min-h-32 items-center gap-4 text-caption font-bold ${look.text}`}
      onPress={() => {
        tick();
        void showRows();
      }}
    >
      <Icon name={look.icon} size={14} />
      {text}
    </Button>
  );
}
