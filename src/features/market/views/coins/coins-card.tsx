// What all digital coins are worth together, and how the two large ones share it with the rest.

import { useAtomValue, useSetAtom } from 'jotai';
import { sourceText } from '#core/model/assets/labels.ts';
import type { ExplainRow } from '#core/model/explanation.ts';
import { formatRoughPercent } from '#core/model/format.ts';
import type { Texts } from '#core/model/language.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { useAgo } from '#core/state/today.ts';
import { assetColorOf } from '#core/ui/avatars/asset-colors.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { ExplainSheetBody } from '#core/ui/messages/explain-sheet-body.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { type CoinsTogether, formatLargeUsd, shareOfOthers } from '../../logic/coins.ts';
import { coinsTogetherProvider, isCoinCardHiddenProvider } from '../../store/board.ts';
import { lastUpdateText, volumeText } from '../texts.ts';

/**
 * Decides only whether the card appears: there must be figures, and the person must not have
 * hidden it. Drawing is left to `Coins`, which can therefore count on `coins` being there.
 */
export function CoinsCard() {
  const isHidden = useAtomValue(isCoinCardHiddenProvider);
  const { value: coins } = useAtomValue(coinsTogetherProvider);
  return coins && !isHidden ? <Coins coins={coins} /> : null;
}

/**
 * Used by the card and by the sheet it opens, so both bear the same title.
 */
const titleText = (t: Texts) =>
  t('ارزش کل بازار کریپتو', 'Total crypto market cap', 'القيمة الإجمالية لسوق العملات المشفرة');

/**
 * Shows the total, its change over 24 hours and the split among the coins. A press opens the
 * explanation with the figures of that moment: the sheet gets `coins` as a prop fixed on opening,
 * so it keeps those figures even if the card is drawn again with newer ones.
 */
function Coins({ coins }: { coins: CoinsTogether }) {
  const t = useTexts();
  const language = useLanguage();
  // One list feeds both the bar and the legend, so colours and order always match. The percentages
  // serve directly as `flexGrow`: 55, 12 and 33 divide the width in that proportion without any
  // sum, and a least width keeps a tiny share visible. The bar is hidden from screen readers
  // because the legend gives the same shares in words. The names are the React keys and must
  // differ.
  const shares = [
    { name: t('بیت‌کوین', 'Bitcoin', 'بيتكوين'), color: assetColorOf('btc'), percent: coins.btcDominancePct },
    { name: t('اتریوم', 'Ethereum', 'إيثريوم'), color: assetColorOf('eth'), percent: coins.ethDominancePct },
    { name: t('بقیه', 'Others', 'أخرى'), color: colorOf('neutral'), percent: shareOfOthers(coins) },
  ];
  return (
    <AppCard onPress={() => void showAppSheet<void>(() => <Explanation coins={coins} />)} raised={false}>
      <div className="flex flex-col gap-8" data-public>
        <span className="flex items-center gap-8 text-caption font-semibold text-text-muted">
          <Icon name="public" size={18} />
          <span className="grow">{titleText(t)}</span>
          <Icon name="info_outline" size={18} />
        </span>
        <span className="flex flex-wrap items-center gap-8">
          <bdi className="text-title font-black">{formatLargeUsd(coins.capUsd!, language)}</bdi>
          <DeltaBadge compact percent={coins.capChange24hPct} />
        </span>
        <span aria-hidden="true" className="flex h-8 gap-2 overflow-clip rounded-full">
          {shares.map(({ name, color, percent }) => (
            <span className="min-w-2" key={name} style={{ flexGrow: percent, background: color }} />
          ))}
        </span>
        <span className="flex flex-wrap gap-x-12 gap-y-4 text-caption">
          {shares.map(({ name, color, percent }) => (
            <span className="flex items-center gap-5" key={name}>
              <span className="size-8 rounded-full" style={{ background: color }} />
              <span className="text-text-secondary">{name}</span>
              <span className="font-bold">{formatRoughPercent(percent, language)}</span>
            </span>
          ))}
        </span>
      </div>
    </AppCard>
  );
}

/**
 * Explains the total in a sentence, lists the figures behind it and offers to hide the card. It
 * reads the language and the way to close by its own hooks, as it is drawn in a sheet and not
 * inside the card.
 */
function Explanation({ coins }: { coins: CoinsTogether }) {
  const t = useTexts();
  const ago = useAgo();
  const language = useLanguage();
  const close = useCloseSheet();
  // Only the setter is taken, so this sheet is not drawn again when the value changes.
  const hide = useSetAtom(isCoinCardHiddenProvider);
  const { capUsd, volume24hUsd, capChange24hPct, btcDominancePct, ethDominancePct, source, at } = coins;
  const percent = (value: number) => formatRoughPercent(value, language);
  // Both texts are made once, since the headline needs them in three languages. The row for
  // Bitcoin uses the same text, so it cannot differ from the headline by rounding.
  const [cap, bitcoin] = [formatLargeUsd(capUsd!, language), percent(btcDominancePct)];
  // Rows without a figure become `false` and are filtered out when handed over. The tests compare
  // with null, so a change or a volume of 0 still gets its row, and a change of 0 is written with
  // a plus. The sign is put in front by hand, and the characters U+2066 and U+2069 hold it and the
  // number together from left to right, so that in Persian and Arabic the sign does not jump to
  // the other side.
  const rows: readonly (ExplainRow | false)[] = [
    capChange24hPct !== null && {
      label: t('تغییر ۲۴ ساعت', '24h change', 'التغير خلال ٢٤ ساعة'),
      value: `\u2066${capChange24hPct < 0 ? '−' : '+'}${percent(capChange24hPct)}\u2069`,
    },
    volume24hUsd !== null && { label: volumeText(t), value: formatLargeUsd(volume24hUsd, language) },
    { label: t('سهم بیت‌کوین', 'Bitcoin dominance', 'هيمنة البيتكوين'), value: bitcoin },
    { label: t('سهم اتریوم', 'Ethereum dominance', 'هيمنة الإيثريوم'), value: percent(ethDominancePct) },
    at !== null && { label: lastUpdateText(t), value: ago(at) },
    source !== '' && { label: t('منبع', 'Source', 'المصدر'), value: sourceText(t, source) },
  ];
  return (
    <AppSheetFrame title={titleText(t)}>
      <ExplainSheetBody
        accentColor={assetColorOf('btc')}
        headline={t(
          `کل بازار کریپتو الان حدود ${cap} می‌ارزد و ${bitcoin} از آن سهم بیت‌کوین است. وقتی سهم بیت‌کوین بالا می‌رود یعنی پول از بقیه‌ی ارزها به سمت بیت‌کوین رفته است.`,
          `The whole crypto market is worth about ${cap} right now, and ${bitcoin} of it is Bitcoin. When Bitcoin’s share rises, money is moving from other coins into Bitcoin.`,
          `يساوي سوق العملات المشفرة بأكمله الآن نحو ${cap}، ونصيب البيتكوين منه ${bitcoin}. عندما ترتفع حصة البيتكوين فهذا يعني أن الأموال تنتقل من العملات الأخرى إلى البيتكوين.`,
        )}
        icon="public"
        extra={
          <AppButton
            fullWidth
            icon="visibility_off"
            label={t('این کارت را پنهان کن', 'Hide this card', 'إخفاء هذه البطاقة')}
            onPress={() => {
              // Setting the value takes the card off the page, as `CoinsCard` reads the same
              // provider. The sheet does not depend on that and has to be closed separately.
              hide(true);
              close();
            }}
            variant="outline"
          />
        }
        rows={rows.filter((row) => row !== false)}
      />
    </AppSheetFrame>
  );
}
