// What the buttons of a story do.
import { askAssistant } from '#core/live/ask-assistant.ts';
import type { BiteTone, VarnuStoryTone } from '#core/model/enums.ts';
import type { HomeStory, StoryAction } from '#core/model/story.ts';
import { goBack, runAction } from '#core/navigation/index.ts';
import { showExplanation } from '#core/ui/messages/explanation.tsx';
import { noteAsked, noteOpened, noteUsed } from './events.ts';

export const closeStories = () => goBack('/app/home');

/** These show a sheet above the story; all others lead away from it. */
const staysOpen = ({ kind }: StoryAction) => /^(?:explain|sheet|share):/.test(kind ?? '');

export function takeUp(story: HomeStory, action: StoryAction) {
  noteUsed(story);
  // Closing comes before the action runs: going back afterwards would undo a page that the action
  // had just opened. An action with a url but no kind, like that of an article, is tested as an
  // empty text and so closes the stories.
  if (!staysOpen(action)) closeStories();
  runAction(action);
}

export function askAbout(story: HomeStory) {
  const { question, topic, ref = null, title, figure, progress, dueAt } = story;
  // Without a question nothing is noted and the stories stay open.
  if (!question) return;
  noteAsked(story);
  closeStories();
  askAssistant({
    scope: question.topic,
    entityId: question.subjectId ?? null,
    label: question.label ?? story.kicker,
    question: question.text,
    context: {
      code: topic,
      ref,
      facts: {
        label: question.label ?? title,
        number: figure,
        progress,
        dueAt: dueAt === undefined ? undefined : new Date(dueAt).toISOString(),
      },
    },
  });
}

/**
 * Keyed by the whole tone type, so a tone added there does not compile until it has a mood here.
 */
const moods: Readonly<Record<VarnuStoryTone, BiteTone>> = {
  success: 'ok',
  warning: 'watch',
  danger: 'risk',
  neutral: 'neutral',
};

/**
 * Missing facts count as none. A story whose own action is `explain:pulse` gets no second way to
 * its reasons, however many facts it has.
 */
export const hasReasons = ({ facts = [], action }: HomeStory): boolean =>
  facts.length > 0 && action?.kind !== 'explain:pulse';

/** @param canAsk whether the assistant can be asked about it */
export function explainStory(story: HomeStory, canAsk: boolean) {
  noteOpened(story);
  const { title, tone, facts = [], question } = story;
  // Nobody waits for the sheet to close. Its ask button needs both the permission and a question,
  // since `askAbout` does nothing without one.
  void showExplanation(
    { text: title, tone: moods[tone], rows: facts },
    canAsk && question ? { onAsk: () => askAbout(story) } : {},
  );
}
