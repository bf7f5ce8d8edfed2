// Opens pictures on the whole screen. The viewer's code comes with the first one.
import { showAppSheet } from '../messages/sheets.ts';
import type { ImageViewerProps } from './image-viewer.tsx';

export async function openImageViewer(options: Omit<ImageViewerProps, 'onClose'>): Promise<void> {
  if (options.items.length === 0) return;
  const { ImageViewer } = await import('./image-viewer.tsx');
  await showAppSheet((close) => <ImageViewer {...options} onClose={() => close()} />, { fullScreen: true });
}
