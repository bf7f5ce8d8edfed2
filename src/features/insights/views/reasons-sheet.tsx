// "Where does this number come from?": how sure an insight is, on what it rests, and what acting on it costs.
import { askAssistant } from '#core/live/ask-assistant.ts';
import { isAssistantOfferedProvider } from '#core/live/assistant-status.ts';
import type { InsightConfidence } from '#core/model/enums.ts';
import type { TextTriple } from '#core/model/language.ts';
import { appStore } from '#core/state/app-store.ts';
import { useTexts } from '#core/state/language.ts';
import { RangeBar } from '#core/ui/charts/range-bar.tsx';
import { ExplainSheetBody } from '#core/ui/messages/explain-sheet-body.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { type ColorToken, colorOf } from '#core/ui/theme/palette.ts';
import type { InsightReasons } from '../logic/story.ts';

/**
 * The colour comes first and the three words after it, so that Reasons can split them with a rest
 * pattern. A new level of confidence won't compile until it has an entry here.
 */
const trust: Readonly<Record<InsightConfidence, readonly [color: ColorToken, ...words: TextTriple]>> = {
  high: ['success', 'بالا', 'High', 'عالية'],
  medium: ['warning', 'متوسط', 'Medium', 'متوسطة'],
  low: ['danger', 'کم؛ اطلاعات کامل نیست', 'Low — incomplete data', 'منخفضة؛ البيانات غير مكتملة'],
};

/**
 * The sheet resolves to nothing, as it merely explains; asking the assistant happens from within
 * it.
 */
export const showInsightReasons = (reasons: InsightReasons) => showAppSheet<void>(() => <Reasons reasons={reasons} />);

/**
 * Shows what it is given and works nothing out about the insight itself. Effect, range and
 * trade-off are each optional, and their blocks are left out when missing, so a bare insight shows
 * its sentence and the confidence row.
 */
function Reasons({ reasons }: { reasons: InsightReasons }) {
  const { sentence, confidence, evidenceCount, effect, range, tradeOff } = reasons;
  const t = useTexts();
  const close = useCloseSheet();
  // For 'low' this gives 'danger' as the colour and the three texts as sureness, which are spread
  // into t in the order it expects.
  const [color, ...sureness] = trust[confidence];
  // The sheet closes before the assistant is asked, so that it isn't left lying over the
  // conversation. The sentence goes along twice: as the label, and within the question so that
  // this makes sense by itself.
  const ask = () => {
    close();
    askAssistant({
      scope: 'report',
      label: sentence,
      question: t(
        `${sentence}؛ یعنی چی و چی کار کنم؟`,
        `${sentence} — what does it mean and what should I do?`,
        `${sentence}؛ ماذا يعني وماذا أفعل؟`,
      ),
    });
  };
  // Confidence is known for each insight, so this row is there in any case and the list is never
  // empty.
  const rows = [{ label: t('اطمینان', 'Confidence', 'الثقة'), value: t(...sureness) }];
  // With no records behind it the row is left out, rather than saying '0 items'. English alone
  // needs a separate form for one: a count of 1 gives '1 item', 3 gives '3 items'.
  if (evidenceCount > 0) {
    rows.push({
      label: t('بر پایه‌ی ثبت‌های خودت', 'Based on your own records', 'بناءً على سجلاتك'),
      value: t(
        `${evidenceCount} مورد`,
        evidenceCount === 1 ? '1 item' : `${evidenceCount} items`,
        `${evidenceCount} عناصر`,
      ),
    });
  }
  // Whether the assistant is offered is read from the store once per render and not subscribed to,
  // so a change while the sheet is open doesn't by itself draw it again. When it isn't offered,
  // onPrimary is undefined and no handler is passed.
  return (
    <AppSheetFrame title={t('این عدد از کجا اومده؟', 'Where does this number come from?', 'من أين أتى هذا الرقم؟')}>
      <ExplainSheetBody
        accentColor={colorOf(color)}
        extra={
          <>
            {effect && <p className="text-body">{effect}</p>}
            {range && (
              <div className="flex flex-col items-center gap-6">
                <p className="text-caption text-text-secondary">
                  {t('آنچه تا درآمد بعدی می‌ماند', 'What is left by your next income', 'ما يبقى حتى دخلك التالي')}
                </p>
                <RangeBar range={range} />
              </div>
            )}
            {tradeOff && (
              <div className="text-body">
                <h3 className="font-bold">{t('در عوض', 'The trade-off', 'المقابل')}</h3>
                <p className="text-text-secondary">{tradeOff}</p>
              </div>
            )}
          </>
        }
        headline={sentence}
        icon="verified"
        onPrimary={appStore().get(isAssistantOfferedProvider) ? ask : undefined}
        primaryIcon="auto_awesome"
        primaryLabel={t('از وارنو بپرس', 'Ask Varnu', 'اسأل وارنو')}
        rows={rows}
      />
    </AppSheetFrame>
  );
}
