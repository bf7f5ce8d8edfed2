// The way from home to the support team. It rests in the margin of the page, where neither words nor buttons are; a touch
// brings the round button out, with its menu.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { permissionSetProvider } from '#core/auth/index.ts';
import { bottomBarHiddenProvider } from '#core/navigation/bottom-bar.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { ActionMenu } from '#core/ui/buttons/action-menu.tsx';
import { QuickAddAction } from '#core/ui/buttons/quick-add-action.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { unreadCountsProvider } from '../../store/conversations.ts';
import { feedbackText, inboxText, supportText } from '../texts.ts';

/**
 * `permission` decides whether a tool is offered, and `counted` is the key under which its unread
 * messages are found. `as const` keeps these as literal types, so a misspelt key fails in type
 * checking. The menu follows the order given here.
 */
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

const margin = 16;
/**
 * Goes with `size-50` in `Face`. `besideMargin` reckons with this number, so both have to change
 * together.
 */
const faceSize = 50;

/**
 * Draws nothing for a person who is allowed none of the tools. The comparison yields `false`,
 * which React leaves out; a bare `length` would put a 0 on the page.
 */
export function SupportTools() {
  const { allows } = useAtomValue(permissionSetProvider);
  const offered = tools.filter(({ permission }) => allows(permission));
  return offered.length > 0 && <FloatingTools offered={offered} />;
}

/**
 * The tab in the margin and the menu that it opens. While the bottom bar is hidden, the whole
 * strip slides away and is inert, so it can be neither pressed nor focused. In the menu the last
 * tool has order 0 and the first the highest: with three tools 2, 1, 0.
 */
function FloatingTools({ offered }: { offered: readonly Tool[] }) {
  const t = useTexts();
  const unread = useAtomValue(unreadCountsProvider);
  const isAway = useAtomValue(bottomBarHiddenProvider);
  // Also tells whether the menu is open: a rectangle means open at that place, undefined means
  // closed.
  const [anchor, setAnchor] = useState<DOMRect>();
  // Adds up the offered tools only. With 2 unread in support, 1 in feedback and 5 in the inbox,
  // someone without the inbox permission gets 3, and no dot for messages out of their reach.
  const total = offered.reduce((sum, { counted }) => sum + unread[counted], 0);
  const close = () => setAnchor(undefined);
  return (
    <div
      className={`capped-growth pointer-events-none sticky bottom-8 z-10 flex h-0 items-end transition-[translate,opacity] duration-220 ease-out ${isAway ? 'translate-y-80 opacity-0' : ''}`}
      inert={isAway}
    >
      <Button
        aria-expanded={!!anchor}
        aria-haspopup="dialog"
        aria-label={
          total > 0
            ? t(`پشتیبانی، ${total} پیام تازه`, `Support, ${total} new messages`, `الدعم، ${total} رسائل جديدة`)
            : supportText(t)
        }
        // Rows of cards that run off the screen begin on this side, so that no card lies below it.
        // The margin is narrow, so it is as tall as a thumb.
        className="pointer-events-auto relative flex h-56 w-14 flex-col items-center justify-center gap-4 rounded-e-8 border border-s-0 border-divider bg-surface text-primary shadow-raised before:absolute before:-inset-y-8 before:start-0 before:-end-2 data-pressed:bg-surface-muted"
        onPress={({ target }) => {
          tick();
          // Measured at the press and not earlier, as the tab's place depends on the scrolling and
          // the size of the window.
          setAnchor(besideMargin(target));
        }}
      >
        {total > 0 && <span className="size-8 rounded-full bg-danger" />}
        <Icon name="headset_mic" size={12} />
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
                // The menu is closed before the route changes, so it does not stay open over the
                // next page or on the way back.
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

/** Where the round button comes out: as far from the edge as the cards are. */
function besideMargin(tab: Element): DOMRect {
  // The tab is measured on the screen, so the result holds for both writing directions without
  // asking for the language.
  const { left, right, bottom } = tab.getBoundingClientRect();
  // Left plus right is twice the tab's middle, so this asks whether the middle lies in the left
  // half. In a window 400 wide, a tab from 0 to 14 gives 14 and is left; one from 386 to 400 gives
  // 786 and is right.
  const isAtLeft = left + right < innerWidth;
  // For those two tabs the button starts at 0 + 16 = 16, or at 400 - 16 - 50 = 334 and so ends 16
  // before the edge. Its lower edge is level with the tab's.
  return new DOMRect(isAtLeft ? left + margin : right - margin - faceSize, bottom - faceSize, faceSize, faceSize);
}

const Face = ({ icon }: { icon: 'headset_mic' | 'close' }) => (
  <span className="grid size-50 place-items-center rounded-full border border-divider bg-surface text-primary shadow-raised">
    <Icon name={icon} size={22} />
  </span>
);
