// The menu that rises from a round button, over a veiled page.
import { type ReactNode, useEffect, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { Dialog } from 'react-aria-components/Dialog';
import { Modal, ModalOverlay } from 'react-aria-components/Modal';
import { words } from '#core/model/words.ts';
import { onBack } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { useTapOutside } from '../messages/tap-outside.ts';

interface ActionMenuProps {
  /** Where the button is; the menu is closed without it. */
  anchor: DOMRect | undefined;
  /** How the button looks while the menu is open. */
  face: ReactNode;
  /**
   * Names the dialog for screen readers; the button that closes it has its own name.
   */
  label: string;
  onClose: () => void;
  /**
   * Told whether the menu is open, since it is also rendered while the menu fades away.
   */
  children: (isOpen: boolean) => ReactNode;
}

/**
 * Compares the button's middle with that of the window, both doubled: in a window 390 wide, 300
 * and 350 add up to 650, so the button is at the right.
 */
const isAtRight = ({ left, right }: DOMRect) => left + right > innerWidth;

export function ActionMenu({ anchor, face, label, onClose, children }: ActionMenuProps) {
  const t = useTexts();
  // Keeps the last known place. The anchor is gone as soon as the menu closes, but the fading menu
  // must still stand where it was.
  const [place, setPlace] = useState(anchor);
  // Set while rendering, not in an effect, so a new place is in use before anything is shown. The
  // check for a change stops this from repeating.
  if (anchor && anchor !== place) setPlace(anchor);
  const isOpen = !!anchor;
  const tapOutside = useTapOutside(onClose);
  // Listens for back only while the menu is open, and stops through the function that onBack
  // returns. A new onClose on each render would make it register anew each time.
  useEffect(() => {
    if (!isOpen) return;
    return onBack(() => {
      onClose();
      return true;
    });
  }, [isOpen, onClose]);

  return (
    <ModalOverlay
      isOpen={isOpen}
      onOpenChange={(stays) => !stays && onClose()}
      {...tapOutside}
      className="fixed inset-0 z-40 bg-scrim transition-opacity duration-220 ease-out-cubic data-entering:opacity-0 data-exiting:opacity-0"
    >
      <Modal>
        <Dialog aria-label={label} className="capped-growth outline-none">
          {place && (
            <>
              <div
                className="fixed flex flex-col items-start"
                // The icons stand in line with the button.
                dir={isAtRight(place) ? 'rtl' : 'ltr'}
                style={{
                  bottom: `calc(100% - ${place.top - 6}px)`,
                  ...(isAtRight(place) ? { right: `calc(100% - ${place.right - 4}px)` } : { left: place.left + 4 }),
                }}
              >
                {children(isOpen)}
              </div>
              <Button
                aria-label={t(...words.close)}
                onPress={onClose}
                className="fixed rounded-full"
                style={{ left: place.left, top: place.top }}
              >
                {face}
              </Button>
            </>
          )}
        </Dialog>
      </Modal>
    </ModalOverlay>
  );
}
