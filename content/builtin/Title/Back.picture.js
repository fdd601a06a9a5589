import { title } from '#look';

// The ring of nine turns above it: Title/Ring.
export default title();
