// One group of stories on its coloured ground: how far it has come, the story, and what can be done about it.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { isAssistantOfferedProvider } from '#core/live/assistant-status.ts';
import { InsightFeedback } from '#core/live/insight-feedback.tsx';
import type { HomeStory } from '#core/model/story.ts';
import { words } from '#core/model/words.ts';
import { titleIdOf, usePage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { PrimaryButton } from '#core/ui/buttons/accent-buttons.tsx';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ButtonPair } from '#core/ui/buttons/button-pair.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AccentToneScope, gradientCss, heroGradient } from '#core/ui/theme/accent-tone.tsx';
import { darkColors, tintOf } from '#core/ui/theme/palette.ts';
import { groupLooks } from '../logic/group-looks.ts';
import type { StoryGroup } from '../logic/ranking.ts';
import { storyTone } from '../logic/story-looks.ts';
import { askAbout, closeStories, explainStory, hasReasons, takeUp } from '../store/act.ts';
import { scrollsIfTaller } from './slide-parts.tsx';
import { StorySlide } from './story-slide.tsx';
import { StoryTimer } from './story-timer.tsx';

export interface GroupPageProps {
  group: StoryGroup;
  /**
   * Position of the story within `group.stories`; it must point at an existing one, as nothing
   * here checks it.
   */
  index: number;
  isCurrent: boolean;
  isRunning: boolean;
  /** Changes when the same story begins anew. */
  round: number;
  onEnd: () => void;
  /**
   * Called straight from the button in `Actions`, which records nothing itself, unlike the
   * handlers that go through `takeUp` or `askAbout`.
   */
  onDismiss: () => void;
}

/**
 * Shows the story at `index` and leaves moving on to its parent: the timer reports through
 * `onEnd`, the dismiss button through `onDismiss`. What changes with the story is keyed by its id,
 * so the ground and the slide are mounted anew and fade in again, while the header and the
 * scrolling box stay. The timer's key also holds the round, but only on the current page: it goes
 * from "id false" to "id 2" when the page becomes current in round 2, and so starts afresh.
 */
export function GroupPage({ group, index, isCurrent, isRunning, round, onEnd, onDismiss }: GroupPageProps) {
  const t = useTexts();
  // Only the current page puts this id on its heading, since an id may occur once in a document
  // and other groups may be mounted beside it. For the same reason of one voice at a time, only
  // the current page announces its story.
  const titleId = titleIdOf(usePage());
  const today = useAtomValue(todayProvider);
  const story = group.stories[index]!;
  // Worked out for each story, not for the group, so the colours can change from one story to the
  // next under the same icon and name.
  const tone = storyTone(story, today);
  const { icon, name } = groupLooks[group.id];
  const mark = tintOf(tone.emphasis, 32);
  // The scope gives the tone to the slide and the buttons below. The plain ground lies outside the
  // keyed layer, so it stays in place while a new gradient fades in. Further down, the story's row
  // keeps at least 20rem; when that and the buttons do not fit, the box around both scrolls.
  return (
    <AccentToneScope tone={tone}>
      <div className="absolute inset-0 bg-background">
        <div
          className="absolute inset-0 animate-appear"
          key={story.id}
          style={{ background: gradientCss(heroGradient(darkColors, tone.backdrop)) }}
        />
      </div>
      <section
        aria-label={t(...name)}
        className="relative mx-auto flex h-full max-w-560 flex-col px-16 pt-safe-8 pb-safe-12"
      >
        <StoryTimer
          count={group.stories.length}
          current={index}
          isRunning={isRunning}
          key={`${story.id} ${isCurrent && round}`}
          onEnd={onEnd}
        />
        <header className="capped-growth flex items-center gap-8 pt-8">
          <span
            className="grid size-34 shrink-0 place-items-center rounded-full border"
            style={{ background: mark, borderColor: tintOf(tone.emphasis, 70) }}
          >
            <Icon name={icon} size={18} />
          </span>
          <h1 className="min-w-0 grow truncate text-title-small font-bold" id={isCurrent ? titleId : undefined}>
            {t(...name)}
          </h1>
          <AppButton icon="close" iconOnly label={t(...words.close)} onPress={closeStories} variant="ghost" />
        </header>
        {/* With large text the buttons make room for the story, and are scrolled to. */}
        <div
          className="no-scrollbar grid min-h-0 grow grid-rows-[minmax(20rem,1fr)_auto] overflow-y-auto overscroll-contain"
          ref={scrollsIfTaller}
        >
          <div aria-live={isCurrent ? 'polite' : 'off'} className="min-w-0 animate-appear" key={story.id}>
            <StorySlide story={story} />
          </div>
          <Actions onDismiss={onDismiss} story={story} />
        </div>
      </section>
    </AccentToneScope>
  );
}

function Actions({ story, onDismiss }: { story: HomeStory; onDismiss: () => void }) {
  const t = useTexts();
  // Both are needed: an assistant on offer, and a question in the story. The result also goes to
  // `explainStory`, so the sheet with the reasons offers asking under the same condition as this
  // page.
  const canAsk = useAtomValue(isAssistantOfferedProvider) && story.question !== undefined;
  // A story without a frame counts as `fact` and reports its feedback under the plain surface
  // name; any other frame is appended after a dot.
  const { action, frame = 'fact' } = story;
  const act = action && (
    <PrimaryButton icon="arrow_forward" label={action.label} onPress={() => takeUp(story, action)} />
  );
  // False without reasons, so it can stand in the conditions below just like an `act` that is
  // undefined.
  const why = hasReasons(story) && (
    <AppButton
      fullWidth
      label={t('چرا؟', 'Why?', 'لماذا؟')}
      onPress={() => explainStory(story, canAsk)}
      size="lg"
      variant="outline"
    />
  );
  // With both buttons they share a pair, with one it stands alone, and with neither the row is
  // left out; feedback and dismissal remain in each case. The feedback is keyed by story because
  // `Actions` itself stays mounted from one story to the next, and an answer held in it would
  // otherwise carry over.
  return (
    <div className="capped-growth flex min-w-0 flex-col items-center gap-8 pt-16">
      {canAsk && (
        <Button
          className="flex min-h-40 items-center gap-4 rounded-full border border-current/55 bg-current/12 px-12 text-label font-semibold"
          onPress={() => askAbout(story)}
        >
          <Icon name="auto_awesome" size={16} />
          {t('از وارنو بپرس', 'Ask Varnu', 'اسأل وارنو')}
        </Button>
      )}
      {(act || why) && (
        <div className="flex w-full max-w-420 justify-center">
          {act && why ? <ButtonPair first={<div className="grid w-full">{act}</div>} second={why} /> : act || why}
        </div>
      )}
      <div className="flex flex-wrap items-center justify-center gap-x-8">
        <InsightFeedback
          about={story.ref ?? ''}
          code={story.topic}
          key={story.id}
          surface={frame === 'fact' ? 'varnu_stories' : `varnu_stories.${frame}`}
        />
        <AppButton
          icon="visibility_off"
          label={t('دیگر نشان نده', 'Don’t show again', 'لا تعرض مجددًا')}
          onPress={onDismiss}
          size="xs"
          variant="ghost"
        />
      </div>
    </div>
  );
}
