// How an article begins for its readers.
import type { Article } from '#core/model/records/article.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { ArticlePictureView } from './pictures/thumbnail.tsx';

/**
 * The key onCover must be given even when it is undefined, so each user of the head decides
 * whether a cover can be chosen there.
 */
interface ArticleHeadProps {
  article: Article;
  minutes: number;
  onCover: (() => void) | undefined;
}

export function ArticleHead({ article, minutes, onCover }: ArticleHeadProps) {
  const { title, summary, tags, coverId, coverAlt } = article;
  const t = useTexts();
  // A cover, once there, takes the place of the button, and without onCover the spot stays empty.
  // Reading time is hidden at 0 minutes, as for an article with no text yet.
  return (
    <header className="flex flex-col gap-10 border-divider border-b pb-16">
      {coverId ? (
        <div className="aspect-video overflow-hidden rounded-16">
          <ArticlePictureView alt={coverAlt} id={coverId} />
        </div>
      ) : (
        onCover && (
          <AppButton
            fullWidth
            icon="add_photo_alternate"
            label={t('انتخاب جلد', 'Choose cover', 'اختيار الغلاف')}
            onPress={onCover}
            variant="light"
          />
        )
      )}
      <h2 className={`text-title leading-[1.55] font-bold ${title.trim() ? '' : 'text-text-muted'}`} dir="auto">
        {title.trim() || t(...words.untitled)}
      </h2>
      {minutes > 0 && (
        <p className="text-caption text-text-muted">
          {t(`${minutes} دقیقه مطالعه`, `${minutes} min read`, `${minutes} د قراءة`)}
        </p>
      )}
      {summary.trim() && (
        <p className="text-body leading-[1.9]" dir="auto">
          {summary}
        </p>
      )}
      {tags.length > 0 && (
        <div className="flex flex-wrap gap-6">
          {tags.map((tag) => (
            <StatusChip key={tag} label={tag} />
          ))}
        </div>
      )}
    </header>
  );
}
