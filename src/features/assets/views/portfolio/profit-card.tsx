// What was earned: by selling, and on paper. The first money that really came in is celebrated.
import { useAtom, useAtomValue } from 'jotai';
import { useEffect } from 'react';
import type { Texts } from '#core/model/language.ts';
import { KeyFigure, useMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { ExplainSheetBody } from '#core/ui/messages/explain-sheet-body.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { burstConfetti } from '#core/ui/motion/confetti.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { type EarningHolding, earningsOf } from '../../logic/earnings.ts';
import { isSoldTodayProvider, profitCelebratedProvider } from '../../store/celebration.ts';
import { profitText } from '../texts.ts';
import { EarningRow } from './earning-row.tsx';
import { showAllEarnings } from './earnings-sheet.tsx';
import { showIncompleteAssets } from './incomplete-sheet.tsx';
import type { SectionProps } from './value-card.tsx';

/**
 * Shows the profit from sales and the profit still on paper, together and apart. Null runs through
 * all of it as "not known", and each part decides for itself what to do with it: the headline
 * counts it as zero, the line below picks another sentence, and the sheet writes that there is no
 * figure. If both are null, the card gives way to a prompt to add purchase costs. Beside the
 * drawing, useCelebration watches the realised profit and marks the first one.
 */
interface Profits {
  readonly realized: number | null;
  readonly onPaper: number | null;
}

export function ProfitCard({ portfolio, completeness }: SectionProps) {
  const t = useTexts();
  const money = useMoney();
  const { realizedProfit: realized, profit: onPaper } = portfolio;
  // A missing part counts as zero, so one known figure is enough for a headline: null and 500 give
  // 500, while 300 and -800 give -500 in red. The case of two nulls returns before this sum is
  // shown.
  const whole = (realized ?? 0) + (onPaper ?? 0);
  const earnings = earningsOf(portfolio.holdings);
  // Has to stay above the early return, since React needs the same hooks in the same order on
  // every render.
  useCelebration(realized);
  if (realized === null && onPaper === null) {
    // With no known profit the card is replaced by the prompt if something is incomplete.
    // Otherwise the expression is false and React draws nothing.
    const { length } = completeness.incomplete;
    return length > 0 && <MissingCosts count={length} />;
  }
  // Takes the first earning that is not negative, and the next line the first negative one. The
  // labels for the biggest gain and loss therefore rest on the order in which earningsOf returns
  // them. A profit of zero counts as a gain.
  const gain = earnings.find(({ profit }) => profit >= 0);
  const loss = earnings.find(({ profit }) => profit < 0);
  return (
    <TitledCard title={profitText(t)} trailing={<OnPaperButton onPaper={onPaper} realized={realized} />}>
      <KeyFigure
        className={whole < 0 ? 'text-danger' : 'text-success'}
        of="card"
        text={money.ofRials(whole, { signed: true })}
      />
      <p className="pt-2 text-caption text-text-muted">
        <ProfitParts onPaper={onPaper} realized={realized} />
      </p>
      {(gain || loss) && (
        <div className="mt-12 border-t border-divider pt-6">
          {gain && <Extreme earning={gain} label={t('بیشترین سود', 'Biggest gain', 'أكبر ربح')} />}
          {loss && <Extreme earning={loss} label={t('بیشترین ضرر', 'Biggest loss', 'أكبر خسارة')} />}
          {earnings.length > 1 && (
            <AppButton
              label={t(`همه (${earnings.length})`, `All (${earnings.length})`, `الكل (${earnings.length})`)}
              onPress={() => void showAllEarnings()}
              size="sm"
              trailingIcon="chevron_right"
              variant="ghost"
            />
          )}
        </div>
      )}
    </TitledCard>
  );
}

function useCelebration(realized: number | null) {
  const t = useTexts();
  const [wasCelebrated, setCelebrated] = useAtom(profitCelebratedProvider);
  const isSoldToday = useAtomValue(isSoldTodayProvider);
  // Needs a realised profit above zero and a celebration that has not been ticked off yet. Null,
  // zero and a loss leave the flag untouched, so a first sale at a loss does not use up the
  // celebration.
  const isReason = realized !== null && realized > 0 && !wasCelebrated;
  useEffect(() => {
    if (!isReason) return;
    // Set before the check for today's sale, so a profit from an earlier day is ticked off quietly
    // and does not set off confetti later. Setting it also turns isReason false, and the effect's
    // next run returns at once.
    setCelebrated(true);
    if (!isSoldToday) return;
    void burstConfetti();
    showToast({
      kind: 'success',
      icon: 'celebration',
      title: t('اولین سودت را برداشت کردی!', 'You booked your first profit!', 'حققت أول ربح لك!'),
    });
  }, [isReason, isSoldToday, setCelebrated, t]);
}

/**
 * Expects at least one of the two to be known, which ProfitCard has made sure of. One null gives a
 * full sentence about the other kind of profit; two figures are written side by side in compact
 * form.
 */
function ProfitParts({ realized, onPaper }: Profits) {
  const t = useTexts();
  const money = useMoney();
  const write = (profit: number) => money.ofRials(profit, { signed: true, compact: true });
  if (realized === null) {
    return t(
      'همه‌اش روی کاغذ • هنوز چیزی نفروخته‌ای',
      'All of it on paper; you have not sold anything yet',
      'كله على الورق؛ لم تبع شيئًا بعد',
    );
  }
  if (onPaper === null) {
    return t(
      'همه‌اش محقق‌شده • فروخته‌ای و پولش را گرفته‌ای',
      'All of it realised; you sold and were paid',
      'كله محقق؛ بِعتَ وقبضت',
    );
  }
  return (
    <>
      <bdi>{write(realized)}</bdi> {t('محقق‌شده', 'realised', 'محقق')} • <bdi>{write(onPaper)}</bdi>{' '}
      {t('روی کاغذ', 'on paper', 'على الورق')}
    </>
  );
}

function OnPaperButton(profits: Profits) {
  // The same question serves as the label of the button and as the title of the sheet that it
  // opens.
  const label = questionText(useTexts());
  return (
    <IconActionButton
      icon="info_outline"
      label={label}
      onPress={() => void showAppSheet<void>(() => <OnPaperSheet {...profits} />)}
    />
  );
}

const questionText = (t: Texts) => t('سود روی کاغذ یعنی چه؟', 'What does “on paper” mean?', 'ما معنى «على الورق»؟');

function OnPaperSheet({ realized, onPaper }: Profits) {
  const t = useTexts();
  const money = useMoney();
  // A missing figure is spelled out here instead of being written as zero, because the sheet lists
  // the two parts separately.
  const write = (profit: number | null) =>
    profit === null ? t('بدون عدد', 'No figure', 'لا يوجد رقم') : money.ofRials(profit, { signed: true });
  // The total row appears when both parts are known: 300 realised and -100 on paper add a row with
  // 200. With one part missing it would merely repeat the other.
  const sum =
    realized !== null && onPaper !== null
      ? [{ label: t('جمع', 'Total', 'المجموع'), value: write(realized + onPaper) }]
      : [];
  return (
    <AppSheetFrame title={questionText(t)}>
      <ExplainSheetBody
        accentColor={colorOf('info')}
        headline={t(
          'سودِ «روی کاغذ» هنوز پول نشده؛ تا نفروشی، با بالا و پایین شدن قیمت کم و زیاد می‌شود و ممکن است کلاً از بین برود. سودِ «محقق‌شده» یعنی فروخته‌ای و پولش را گرفته‌ای؛ آن دیگر تغییر نمی‌کند.',
          'Profit “on paper” is not money yet: until you sell, it moves with the price and can disappear entirely. “Realised” profit means you sold and were paid; that one no longer changes.',
          'الربح «على الورق» ليس مالًا بعد؛ فما لم تبع، يتغير مع السعر وقد يختفي تمامًا. أما الربح «المحقق» فيعني أنك بعت وقبضت؛ وهذا لا يتغير.',
        )}
        icon="receipt_long"
        rows={[
          { label: t('محقق‌شده (فروخته‌ای)', 'Realised (you sold)', 'محقق (بِعتَ)'), value: write(realized) },
          { label: t('روی کاغذ (نفروخته‌ای)', 'On paper (not sold)', 'على الورق (لم تبع)'), value: write(onPaper) },
          ...sum,
        ]}
      />
    </AppSheetFrame>
  );
}

/**
 * An ordinary earning row with the label and a small icon put in front, used for both the gain and
 * the loss.
 */
const Extreme = ({ earning, label }: { earning: EarningHolding; label: string }) => (
  <EarningRow
    earning={earning}
    lead={
      <>
        <span className="shrink-0 text-caption text-text-muted">{label}</span>
        <AssetIcon iconKey={earning.type.icon} kind={earning.type.category} size={22} />
      </>
    }
  />
);

/** Without a single cost nobody knows of any profit. */
function MissingCosts({ count }: { count: number }) {
  const t = useTexts();
  return (
    <AppCard onPress={() => void showIncompleteAssets()} padding="flex items-center gap-12 p-14" raised={false}>
      <Icon className="text-primary" name="savings" size={24} />
      <span className="whole-words">
        <span className="block text-body-large font-bold">{profitText(t)}</span>
        <span className="block text-caption text-text-muted">
          {t(
            `برای محاسبه‌ی سود، بهای خرید ${count} دارایی را ثبت کن`,
            `To calculate profit, add the purchase cost of ${count} assets`,
            `لحساب الربح، سجّل سعر شراء ${count} من الأصول`,
          )}
        </span>
      </span>
      <Icon className="text-icon-muted" name="chevron_right" size={20} />
    </AppCard>
  );
}
