// The button at the head of home that leads to the support team, with what is unread there.
import { useAtomValue } from 'jotai';
import { useRef, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { ActionMenu } from '#core/ui/buttons/action-menu.tsx';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { QuickAddAction } from '#core/ui/buttons/quick-add-action.tsx';
import { CountBadge } from '#core/ui/cards/count-badge.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { unreadCountsProvider } from '../../store/conversations.ts';
import { feedbackText, inboxText, supportText } from '../texts.ts';

const tools = [
  {
    permission: 'support_create',
    name: supportText,
    icon: 'support_agent',
    color: '#EF6820',
    counted: 'support',
    route: '/app/support',
  },
  {
    permission: 'feedback_create',
    name: feedbackText,
    icon: 'rate_review',
    color: '#F79009',
    counted: 'feedback',
    route: '/app/feedback',
  },
  {
    permission: 'support_inbox',
    name: inboxText,
    icon: 'inbox',
    color: '#667085',
    counted: 'inbox',
    route: '/app/admin/support-inbox',
  },
] as const;

export function SupportTools() {
  const t = useTexts();
  const { allows } = useAtomValue(permissionSetProvider);
  const unread = useAtomValue(unreadCountsProvider);
  const place = useRef<HTMLSpanElement>(null);
  const [anchor, setAnchor] = useState<DOMRect>();
  const offered = tools.filter(({ permission }) => allows(permission));
  if (offered.length === 0) return null;
  const total = offered.reduce((sum, { counted }) => sum + unread[counted], 0);
  const close = () => setAnchor(undefined);
  return (
    <span ref={place}>
      <IconActionButton
        badge={total > 0 && <CountBadge count={total} />}
        color={colorOf(total > 0 ? 'primary' : 'iconMuted')}
        icon="headset_mic"
        label={supportText(t)}
        onPress={() => setAnchor(place.current!.getBoundingClientRect())}
      />
      <ActionMenu anchor={anchor} face={<CloseFace />} label={supportText(t)} onClose={close}>
        {(isOpen) =>
          offered.map(({ name, icon, color, counted, route }, index) => (
            <QuickAddAction
              badge={unread[counted]}
              color={color}
              icon={icon}
              key={route}
              onPress={() => {
                tick();
                close();
                void pushRoute(route);
              }}
              open={isOpen}
              order={index}
              title={name(t)}
            />
          ))
        }
      </ActionMenu>
    </span>
  );
}

const CloseFace = () => (
  <span className="capped-growth grid size-40 place-items-center rounded-full bg-surface text-primary shadow-raised">
    <Icon name="close" size={22} />
  </span>
);
