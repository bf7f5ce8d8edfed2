import type { SavedReply } from '#core/model/records/saved-reply.ts';
import { previewOf } from '#core/model/support/message-text.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';

/** An answer that stands ready, as lists show it. */
export const ReplyTile = ({ reply, onPress }: { reply: SavedReply; onPress: () => void }) => (
  <AppCard onPress={onPress} padding="px-14 py-12">
    <div className="flex items-center gap-8">
      <Icon className="shrink-0 text-warning" name="bolt" size={18} />
      <h2 className="line-clamp-2 whole-words text-title-small font-bold">
        <bdi>{reply.title}</bdi>
      </h2>
      {reply.category && <StatusChip label={reply.category} />}
    </div>
    <p className="line-clamp-4 pt-6 text-caption leading-[1.7] text-text-muted" dir="auto">
      {previewOf(reply.content, 280)}
    </p>
  </AppCard>
);
