// Sends a part of the story as a picture, with its amounts or without them.

import type { Wording } from '#core/model/wording.ts';
import { showShareCardSheet } from '#core/ui/messages/share-card-sheet.tsx';
import type { Sharing } from '../../store/sharing.ts';

export const shareStory = (
  title: string,
  { withAmounts, withoutAmounts, invite }: Sharing,
  write: (wording: Wording) => string,
  fileName = 'varnu-story.png',
) =>
  void showShareCardSheet({
    fileName,
    title,
    textWithAmounts: write(withAmounts),
    textWithoutAmounts: write(withoutAmounts),
    ...(invite && { invite }),
  });
