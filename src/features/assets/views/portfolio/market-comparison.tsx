// Whether the household's assets did better today than gold and the dollar.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { formatPercent, withSign } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { ExplainSheetBody } from '#core/ui/messages/explain-sheet-body.tsx';
import { AppSheetFrame, showAppSheet } from '#core/ui/messages/overlays.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { benchmarksProvider } from '../../store/worth.ts';

/** To the decimal that is written: whoever owns nothing but gold is not ahead of gold now and behind it a moment later. */
const asShown = (percent: number) => Math.round(percent * 10) / 10;

export function MarketComparison({ percent }: { percent: number }) {
  const t = useTexts();
  const language = useLanguage();
  const benchmarks = useAtomValue(benchmarksProvider);
  const [first, ...others] = benchmarks;
  if (!first) return null;
  const best = others.reduce((held, type) => (type.change24hPct > held.change24hPct ? type : held), first);
  const isAhead = asShown(percent) >= asShown(best.change24hPct);
  const text = isAhead
    ? t(`از ${best.name} جلوتری`, `Ahead of ${best.name}`, `متقدم على ${best.name}`)
    : t(`عقب‌تر از ${best.name}`, `Behind ${best.name}`, `متأخر عن ${best.name}`);
  const signed = (value: number) => withSign((value >= 0 ? '+' : '-') + formatPercent(Math.abs(value), language, 1));
  const showRows = () =>
    showAppSheet<void>(() => (
      <AppSheetFrame title={t('مقایسه با بازار', 'Compared to the market', 'مقارنة بالسوق')}>
        <ExplainSheetBody
          accentColor={colorOf(isAhead ? 'success' : 'danger')}
          headline={text}
          icon={isAhead ? 'emoji_events' : 'trending_down'}
          rows={[
            { label: t('تو', 'You', 'أنت'), value: signed(percent) },
            ...benchmarks.map(({ name, change24hPct }) => ({ label: name, value: signed(change24hPct) })),
          ]}
        />
      </AppSheetFrame>
    ));
  return (
    <Button
      className={`flex min-h-32 items-center gap-4 text-caption font-bold ${isAhead ? 'text-success' : 'text-text-muted'}`}
      onPress={() => {
        tick();
        void showRows();
      }}
    >
      <Icon name={isAhead ? 'emoji_events' : 'trending_flat'} size={14} />
      {text}
    </Button>
  );
}
