// One answer of the assistant about the app.

import type { GuideTopicId } from '#core/model/guide/topic.ts';
import type { TextTriple } from '#core/model/language.ts';

export interface HelpPage {
  /**
   * The matters of which a question speaks that this answers, one set of them behind each "|". Of those with a "/" between them
   * one is enough, and none with a "-" may be there. With a star the set is asked for help, and for no figure, whatever else the
   * sentence may mean; each further one brings it before others.
   */
  readonly asked: string;
  readonly text: TextTriple;
  /** The chapter of the guide that tells more. */
  readonly guide?: GuideTopicId;
  /** No matter of money, whatever is counted in it. */
  readonly isOther?: true;
  /** It answers what was told, and need not be asked. */
  readonly isTalk?: true;
  /** Said alone, and before a question that counts. */
  readonly isCourtesy?: true;
}
