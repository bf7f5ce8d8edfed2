// What one person answered.
import { localizedDigits } from '#core/model/format.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { apiPath } from '#core/network/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { useDayText } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { StarRating } from '#core/ui/fields/star-rating.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import type { SurveyAnswer } from '../store/survey.ts';
import { storeName } from './store-name.ts';

/**
 * What is empty is left out instead of leaving a gap: the day, the comment, the ticket button and
 * the store line each depend on their own field. Only the name has a substitute text. It stands in
 * a bdi, so a name written in the other direction does not reorder what is around it, and the
 * comment takes its direction from its own text.
 */
export function AnswerCard({ answer }: { answer: SurveyAnswer }) {
  const t = useTexts();
  const language = useLanguage();
  const dayText = useDayText();
  // Of storeOpenedAt only its presence matters here: any non-empty text shows the line about the
  // store, and the time itself is not displayed.
  const { userName, setare, nazar, conversationId, dargah, appVersion, answeredAt, storeOpenedAt } = answer;
  // Empty parts are dropped before joining, so the dot appears only between two present ones:
  // myket with version 2.1 reads "Myket · 2.1" in English, and without a version just "Myket".
  const about = [storeName(dargah, t), localizedDigits(appVersion, language)].filter(Boolean).join(' · ');
  return (
    <AppCard padding="flex flex-col gap-8 p-14" raised={false}>
      <div className="flex flex-wrap items-center justify-between gap-8">
        <StarRating size={18} value={setare} />
        {answeredAt && <span className="text-caption text-text-secondary">{dayText(answeredAt)}</span>}
      </div>
      <div className="flex flex-wrap items-baseline justify-between gap-x-12">
        <p className="min-w-0 text-body font-bold">
          <bdi>{userName || t('بی‌نام', 'No name', 'بلا اسم')}</bdi>
        </p>
        <span className="text-caption text-text-secondary">{about}</span>
      </div>
      {nazar && (
        <p className="text-body wrap-anywhere whitespace-pre-line" dir="auto">
          {nazar}
        </p>
      )}
      {conversationId && (
        <AppButton
          icon="forum"
          label={t('مشاهده تیکت', 'Open ticket', 'عرض التذكرة')}
          onPress={() => void pushRoute(apiPath`/app/conversation/${conversationId}`)}
          size="sm"
          variant="ghost"
        />
      )}
      {storeOpenedAt && (
        <p className="flex items-center gap-6 text-caption text-success">
          <Icon name="open_in_new" size={14} />
          {t('برای ثبت نظر به فروشگاه رفت', 'Opened the store to leave a review', 'فتح المتجر لكتابة تقييم')}
        </p>
      )}
    </AppCard>
  );
}
