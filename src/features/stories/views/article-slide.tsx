// An article: its cover, how long it takes, and what it is about.
import { useState } from 'react';
import type { HomeStory } from '#core/model/story.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useAccentTone } from '#core/ui/theme/accent-tone.tsx';
import { tintOf } from '#core/ui/theme/palette.ts';
import { Glow, SlideBody, SlideLabel } from './slide-parts.tsx';

export function ArticleSlide({ story }: { story: HomeStory }) {
  const t = useTexts();
  // Has to be rendered inside an `AccentToneScope`, as `GroupPage` does for its slides; with no
  // tone around it, reading `tone.backdrop` below would throw.
  const tone = useAccentTone()!;
  // `articleStories` leaves out an empty summary and a reading time of 0, so the undefined check
  // below is enough to keep "0 min read" away.
  const { kicker, title, body, readingMinutes, imageUrl } = story;
  // Read from the story only on mounting, and turned to false for good when the image fails to
  // load. Another story therefore needs a new mount, which `GroupPage` brings about by keying the
  // slide's wrapper with the story's id.
  const [hasCover, setHasCover] = useState(imageUrl !== undefined);
  // The cover's box keeps its size whether it holds the image or the icon, so the text below does
  // not jump when loading fails. In a container 600px high it takes 276px; 28rem is the most it
  // gets.
  return (
    <SlideBody atStart>
      <div
        className="grid h-[min(46cqh,28rem)] w-full shrink-0 place-items-center overflow-clip rounded-24"
        style={{ background: tintOf(tone.backdrop, 22), boxShadow: `0 10px 56px -16px ${tintOf(tone.backdrop, 45)}` }}
      >
        {hasCover ? (
          <img
            alt=""
            className="size-full animate-appear object-cover"
            onError={() => setHasCover(false)}
            src={imageUrl}
          />
        ) : (
          <Glow icon="menu_book" isSmall />
        )}
      </div>
      <div className="flex flex-wrap items-center gap-x-12 gap-y-4 text-caption text-text-muted">
        <SlideLabel text={kicker} />
        {readingMinutes !== undefined && (
          <span className="flex items-center gap-4">
            <Icon name="schedule" size={16} />
            {t(`${readingMinutes} دقیقه مطالعه`, `${readingMinutes} min read`, `قراءة ${readingMinutes} دقائق`)}
          </span>
        )}
        <span className="flex items-center gap-4">
          <Icon name="public" size={16} />
          {t('وارنووب', 'Varnuweb', 'وارنووب')}
        </span>
      </div>
      <h2 className="line-clamp-3 text-headline leading-[1.45] font-extrabold">{title}</h2>
      {body && <p className="line-clamp-3 text-body leading-[1.7] text-text-secondary">{body}</p>}
    </SlideBody>
  );
}
