// The actions of a page's header: the first ones as icons, the rest behind one button.
import type { GuideTopicId } from '#core/model/guide/topic.ts';
import type { Texts } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { IconActionButton } from '../buttons/icon-label-button.tsx';
import type { IconName } from '../icons/icon.tsx';
import { showActionSheet } from '../messages/action-sheet.tsx';
import { playOnce } from '../motion/staggered-entrance.tsx';
import { colorOf } from '../theme/palette.ts';

export interface ToolbarAction {
  icon: IconName;
  color?: string;
  label: string;
  onPress: () => void;
  /** The action's state is in force: a filter is set. */
  highlighted?: boolean;
}

/** Leads to the guide's topic about a feature, or to the guide as a whole. */
export const guideToolbarAction = (t: Texts, topic?: GuideTopicId): ToolbarAction => ({
  icon: 'help_outline',
  color: colorOf('info'),
  label: t('راهنما', 'Guide', 'الدليل'),
  onPress: () => void pushRoute(topic ? `/app/guide/${topic}` : '/app/guide'),
});

export interface HeaderActionsProps {
  actions: readonly ToolbarAction[];
  maxVisible?: number;
}

export function HeaderActions({ actions, maxVisible = 1 }: HeaderActionsProps) {
  const t = useTexts();
  const hidden = actions.slice(maxVisible);
  const showHidden = async () => {
    const options = hidden.map(({ icon, label }, index) => ({ key: String(index), icon, label }));
    const chosen = await showActionSheet({ options });
    if (chosen) hidden[Number(chosen)]?.onPress();
  };
  const more: ToolbarAction = {
    icon: 'more_vert',
    label: t(...words.more),
    onPress: showHidden,
    highlighted: hidden.some((action) => action.highlighted),
  };
  return <ToolbarActionRow actions={hidden.length > 0 ? [...actions.slice(0, maxVisible), more] : actions} />;
}

/** The icons pop in one after another. */
export const ToolbarActionRow = ({ actions }: { actions: readonly ToolbarAction[] }) => (
  <div className="flex items-center">
    {actions.map(({ icon, color, label, onPress, highlighted }, index) => (
      <span
        // biome-ignore lint/suspicious/noArrayIndexKey: an action may change its name ("Hide", "Show") and keep the focus
        key={index}
        className="animate-pop-in"
        style={{ animationDelay: `${(index / actions.length) * 320}ms` }}
        onAnimationEnd={playOnce}
      >
        <IconActionButton icon={icon} color={color} label={label} showDot={highlighted} onPress={onPress} />
      </span>
    ))}
  </div>
);
