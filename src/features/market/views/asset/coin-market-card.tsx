// What a digital coin is worth as a whole, and where it stands among the others.
import type { ReactNode } from 'react';
import { formatRoughPercent } from '#core/model/format.ts';
import type { CoinMarket } from '#core/model/records/asset-type.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { assetColorOf } from '#core/ui/avatars/asset-colors.ts';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { ExplainSheetBody } from '#core/ui/messages/explain-sheet-body.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { CardHeading } from '#core/ui/pages/headings.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { circulatingShare, formatLargeUsd, formatUsd } from '../../logic/coins.ts';
import { RankBadge } from '../rank-badge.tsx';
import { volumeText } from '../texts.ts';

/** A share that is there is seen. */
const leastShown = 1.5;
/** So close to the highest price ever, in percent, it is that price. */
const atPeak = -0.5;

/**
 * Shows the cap and the volume as boxes, then up to three bars, each left out when its figure is
 * missing. The bar of the market share is never shorter than `leastShown`: a share of 0.2 is drawn
 * as 1.5, while the figure beside it is still made from 0.2. For the highest price, a change of
 * -30 fills the bar to 70. A change of -0.3 lies above `atPeak` and reads as being at the peak,
 * whereas exactly -0.5 still counts as below it.
 */
export function CoinMarketCard({ market }: { market: CoinMarket }) {
  const t = useTexts();
  const language = useLanguage();
  const { capUsd, rank, volume24hUsd, capChange24hPct, sharePct, athUsd, athChangePct } = market;
  // Binds the language once, so that the percentages in the texts of this card are all written
  // alike.
  const percent = (value: number) => formatRoughPercent(value, language);
  // The volume of a day as a percentage of the cap: 50 billion traded at a cap of 1,000 billion
  // gives 5. A missing volume counts as 0 here only to keep the sum a number; the text is shown
  // just where the volume is above 0.
  const turnover = percent(((volume24hUsd ?? 0) / capUsd!) * 100);
  // Null means that no share can be given, and the last bar is then left out. Otherwise the one
  // number serves both the label and the length of the bar.
  const circulating = circulatingShare(market);
  return (
    <section data-public>
      <CardHeading
        level={3}
        title={t('بازار جهانی', 'Global market', 'السوق العالمية')}
        trailing={
          <span className="flex items-center gap-4">
            {rank && <RankBadge isLarge rank={rank} />}
            <IconActionButton icon="info_outline" label={capQuestion(t)} onPress={() => void explainCap()} />
          </span>
        }
      />
      <div className="flex flex-col gap-12">
        <div className="grid auto-cols-fr grid-flow-col gap-8">
          <Figure label={t('ارزش بازار', 'Market cap', 'القيمة السوقية')} text={formatLargeUsd(capUsd!, language)}>
            <DeltaBadge compact percent={capChange24hPct} />
          </Figure>
          {volume24hUsd !== null && (
            <Figure label={volumeText(t)} text={formatLargeUsd(volume24hUsd, language)}>
              {volume24hUsd > 0 &&
                t(`گردش روزانه ${turnover}`, `Daily turnover ${turnover}`, `التداول اليومي ${turnover}`)}
            </Figure>
          )}
        </div>
        {sharePct !== null && sharePct > 0 && (
          <Part
            color={colorOf('primary')}
            figure={percent(sharePct)}
            label={t('سهم از کل بازار کریپتو', 'Share of the crypto market', 'الحصة من سوق العملات المشفرة')}
            percent={Math.max(sharePct, leastShown)}
          />
        )}
        {athUsd !== null && athUsd > 0 && athChangePct !== null && (
          <Part
            color={assetColorOf('btc')}
            figure={formatUsd(athUsd, language)}
            label={t('سقف تاریخی', 'All-time high', 'أعلى سعر تاريخي')}
            note={
              athChangePct > atPeak
                ? t('همین حالا روی سقف تاریخی است', 'Trading at its all-time high', 'يتداول عند أعلى مستوى تاريخي')
                : t(
                    `${percent(athChangePct)} پایین‌تر از سقف`,
                    `${percent(athChangePct)} below the peak`,
                    `أقل من القمة بـ ${percent(athChangePct)}`,
                  )
            }
            percent={100 + athChangePct}
          />
        )}
        {circulating !== null && (
          <Part
            color={colorOf('info')}
            label={t(
              `${percent(circulating)} از کل عرضه‌اش در گردش است`,
              `${percent(circulating)} of its max supply is in circulation`,
              `${percent(circulating)} من الحد الأقصى للمعروض متداول`,
            )}
            percent={circulating}
          />
        )}
      </div>
    </section>
  );
}

/**
 * A box with a label, a figure and a small line below. That line keeps its least height even when
 * `children` draws nothing, as with a volume of 0, so the boxes side by side stay aligned. The
 * `bdi` keeps a figure in Latin signs from mixing with right-to-left text.
 */
const Figure = ({ label, text, children }: { label: string; text: string; children: ReactNode }) => (
  <div className="flex min-w-0 flex-col gap-4 rounded-12 bg-surface-muted p-10">
    <span className="text-caption text-text-secondary">{label}</span>
    <bdi className="text-body-large font-extrabold">{text}</bdi>
    <span className="flex min-h-22 items-center text-caption text-text-secondary">{children}</span>
  </div>
);

interface PartProps {
  label: string;
  /**
   * Left out where the label already contains the number, as for the coins in circulation; the
   * right side of the row then stays empty.
   */
  figure?: string;
  /**
   * The length of the bar on a scale from 0 to 100. It may differ from `figure`, which is text
   * made by the caller: the share of the market has a least length, and the highest price shows
   * dollars beside a bar of percent.
   */
  percent: number;
  color: string;
  /**
   * An extra line under the bar, drawn only when there is text. Here the highest price uses it to
   * say how far away the peak is.
   */
  note?: string;
}

/**
 * Draws one labelled bar. `ProgressTrack` gets a fraction, so the percentage is divided by 100
 * here and callers must not do it: 70 becomes 0.7.
 */
const Part = ({ label, figure, percent, color, note }: PartProps) => (
  <div className="flex flex-col gap-5 text-caption">
    <span className="flex items-center justify-between gap-8">
      <span className="text-text-secondary">{label}</span>
      <bdi className="font-bold">{figure}</bdi>
    </span>
    <ProgressTrack color={color} height={6} value={percent / 100} />
    {note && <span className="text-text-secondary">{note}</span>}
  </div>
);

/**
 * Shared by the label of the info button and the title of the sheet it opens, so the question and
 * its answer carry the same words. It takes `t` as an argument instead of calling the hook, which
 * leaves it an ordinary function.
 */
const capQuestion = (t: ReturnType<typeof useTexts>) =>
  t('ارزش بازار یعنی چه؟', 'What is market cap?', 'ما هي القيمة السوقية؟');

/**
 * The sheet closes without an answer, hence `void`, and the button drops the returned promise.
 */
const explainCap = () => showAppSheet<void>(() => <CapExplanation />);

/**
 * A component of its own because it needs the `useTexts` hook, which cannot be called in the plain
 * function that opens the sheet.
 */
function CapExplanation() {
  const t = useTexts();
  return (
    <AppSheetFrame title={capQuestion(t)}>
      <ExplainSheetBody
        accentColor={colorOf('primary')}
        headline={t(
          'ارزش بازار یعنی قیمت هر واحد ضرب در تعداد واحدهایی که در گردش است. نشان می‌دهد کل این ارز الان چقدر می‌ارزد و بین هزاران ارز کجا ایستاده؛ ارزهای بزرگ‌تر معمولاً نوسان کمتری دارند.',
          'Market cap is the price of one coin times the number of coins in circulation. It shows what the whole coin is worth right now and where it stands among thousands of others; bigger coins usually swing less.',
          'القيمة السوقية هي سعر الوحدة مضروبًا في عدد الوحدات المتداولة. تُظهر كم تساوي العملة كلها الآن وأين تقف بين آلاف العملات؛ العملات الأكبر عادةً أقل تقلبًا.',
        )}
        icon="leaderboard"
      />
    </AppSheetFrame>
  );
}
