// Hands a file to the phone's share sheet, or saves it where there is none.

/** Must follow a tap at once: the browser allows sharing only then. */
export async function shareFile(file: File, text?: string): Promise<void> {
  const parcel = { files: [file], text };
  if (navigator.canShare?.(parcel)) {
    // Turning back from the share sheet is no failure.
    return navigator.share(parcel).catch((error) => {
      if (error.name !== 'AbortError') throw error;
    });
  }
  const link = document.createElement('a');
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}
