// How well the household's transactions are sorted, what lowers the score, and the way to raise it.
import { useAtomValue } from 'jotai';
import { formatNumber, formatPercent } from '#core/model/format.ts';
import type { Texts } from '#core/model/language.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { dataAccuracyProvider, unratedForeignTransactionCountProvider } from '../../store/tidy.ts';

/**
 * Turns a computed accuracy into a card: a coloured score, a short list of what lowers it, and a
 * button to the tidy page. The score and its reasons come from one atom, the number of foreign
 * transactions without a rate from another, and both end up in the same list. This table gives
 * each reason code its wording; a code that is not in it gets a general "to review" text.
 */
const phrases: Readonly<Record<string, (t: Texts) => string>> = {
  uncategorised: (t) => t('تراکنشِ بی‌دسته', 'uncategorised', 'بلا فئة'),
  misc: (t) => t('تراکنش توی «متفرقه»', 'in “Misc”', 'في «متفرقة»'),
  inconsistent: (t) => t('تراکنشِ هم‌عنوان توی دسته‌ی دیگه', 'same-title in another category', 'بنفس العنوان في فئة أخرى'),
  sanity: (t) => t('تراکنش با مبلغ/نوعِ مشکوک', 'with a suspicious amount/type', 'بمبلغ/نوع مريب'),
  time_unknown: (t) => t('تراکنش با ساعتِ نامعلوم', 'with unknown time', 'بوقت غير معروف'),
};

/**
 * Limits only the reasons; the line about missing rates comes on top, so the list has at most
 * three entries.
 */
const shownReasons = 2;

/**
 * Both limits belong to the better band: 85 is success, 84 and 70 are warning, 69 is danger.
 */
const bandOf = (score: number) => (score >= 85 ? 'text-success' : score >= 70 ? 'text-warning' : 'text-danger');

/** Nothing where there is too little to judge. */
export function DataAccuracyCard() {
  const t = useTexts();
  const language = useLanguage();
  const accuracy = useAtomValue(dataAccuracyProvider);
  const unrated = useAtomValue(unratedForeignTransactionCountProvider);
  // Stands after all the hooks, since React needs them called in the same order on every render.
  // Without an accuracy the card is left out even if there are unrated transactions.
  if (!accuracy) return null;
  const { score, reasons } = accuracy;
  const band = bandOf(score);
  // Takes the first reasons in the order the atom gives them, without sorting. The result is a new
  // array, so the push below does not touch the atom's value.
  const lines = reasons
    .slice(0, shownReasons)
    .map(({ code, count }) => ({ count, text: phrases[code]?.(t) ?? t('مورد برای بازبینی', 'to review', 'للمراجعة') }));
  // Added after the cut, so other reasons cannot crowd it out. It does not bring up the tidy
  // button, which depends on reasons alone.
  if (unrated > 0) {
    lines.push({
      count: unrated,
      text: t(
        'تراکنشِ ارزی بدونِ نرخِ تبدیل',
        'foreign-currency transactions without a rate',
        'معاملات بعملة أجنبية بلا سعر صرف',
      ),
    });
  }
  return (
    <AppCard id="data-accuracy-card" padding="flex flex-col gap-10 p-16">
      <div className="capped-growth flex flex-wrap items-center gap-x-12">
        <Icon className={band} name="verified" size={26} />
        <div className="whole-words">
          <h2 className="text-body-large font-extrabold">{t('دقتِ داده‌هات', 'Your data accuracy', 'دقة بياناتك')}</h2>
          <p className="text-caption text-text-muted">{t('در ۹۰ روز گذشته', 'Over the last 90 days', 'آخر 90 يومًا')}</p>
        </div>
        <span className={`text-title font-black ${band}`} id="data-accuracy-score">
          {formatPercent(score, language)}
        </span>
      </div>
      <ul className="flex flex-col gap-10 text-caption text-text-secondary">
        {lines.map(({ count, text }) => (
          <li className="flex items-center gap-8" key={text}>
            <span className="size-6 shrink-0 rounded-full bg-text-muted" />
            {formatNumber(count, { language })} {text}
          </li>
        ))}
      </ul>
      {reasons.length > 0 && (
        <div>
          <AppButton
            icon="auto_fix_high"
            id="data-accuracy-tidy"
            label={t('۲ دقیقه مرتب‌سازی', '2-minute tidy-up', 'ترتيب في دقيقتين')}
            onPress={() => void pushRoute('/app/transactions/tidy')}
            size="sm"
            variant="outline"
          />
        </div>
      )}
    </AppCard>
  );
}
