// The round button on home that leads to the support team, with what is unread there.
import { useAtomValue } from 'jotai';
import { useRef, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { permissionSetProvider } from '#core/auth/index.ts';
import { bottomBarHiddenProvider } from '#core/navigation/bottom-bar.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { ActionMenu } from '#core/ui/buttons/action-menu.tsx';
import { QuickAddAction } from '#core/ui/buttons/quick-add-action.tsx';
import { CountBadge } from '#core/ui/cards/count-badge.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { unreadCountsProvider } from '../../store/conversations.ts';
import { feedbackText, inboxText, supportText } from '../texts.ts';
import { useFreeCorner } from './free-corner.ts';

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
type Tool = (typeof tools)[number];

export function SupportTools() {
  const { allows } = useAtomValue(permissionSetProvider);
  const offered = tools.filter(({ permission }) => allows(permission));
  return offered.length > 0 && <FloatingTools offered={offered} />;
}

function FloatingTools({ offered }: { offered: readonly Tool[] }) {
  const t = useTexts();
  const unread = useAtomValue(unreadCountsProvider);
  const isAway = useAtomValue(bottomBarHiddenProvider);
  const [anchor, setAnchor] = useState<DOMRect>();
  const foot = useRef<HTMLDivElement>(null);
  const corner = useFreeCorner(foot, isAway);
  const total = offered.reduce((sum, { counted }) => sum + unread[counted], 0);
  const close = () => setAnchor(undefined);
  return (
    <div
      className={`capped-growth pointer-events-none sticky bottom-8 z-10 flex h-0 items-end px-16 transition-[translate,opacity] duration-220 ease-out ${corner === 'end' ? 'justify-end' : ''} ${isAway ? 'translate-y-80 opacity-0' : ''}`}
      inert={isAway}
      ref={foot}
    >
      <Button
        aria-expanded={!!anchor}
        aria-haspopup="dialog"
        aria-label={supportText(t)}
        className="pointer-events-auto relative rounded-full transition-[scale] duration-160 ease-out data-pressed:scale-95"
        onPress={({ target }) => {
          tick();
          setAnchor(target.getBoundingClientRect());
        }}
      >
        <Face icon="headset_mic" />
        {total > 0 && !anchor && (
          <span className="absolute -end-4 -top-4">
            <CountBadge count={total} />
          </span>
        )}
      </Button>
      <ActionMenu anchor={anchor} face={<Face icon="close" />} label={supportText(t)} onClose={close}>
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
              order={offered.length - index - 1}
              title={name(t)}
            />
          ))
        }
      </ActionMenu>
    </div>
  );
}

const Face = ({ icon }: { icon: 'headset_mic' | 'close' }) => (
  <span className="grid size-50 place-items-center rounded-full border border-divider bg-surface text-primary shadow-raised">
    <Icon name={icon} size={22} />
  </span>
);
