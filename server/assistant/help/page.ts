// One answer of the assistant about the app. For which questions it is, the ear has learnt (ear/sentences: "help/budget").
import type { GuideTopicId } from '#core/model/guide/topic.ts';
import type { TextTriple } from '#core/model/language.ts';

export interface HelpPage {
  readonly text: TextTriple;
  /** The chapter of the guide that tells more. */
  readonly guide?: GuideTopicId;
}
