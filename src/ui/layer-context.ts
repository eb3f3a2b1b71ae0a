/*
 * Hands the surrounding layer to components below; without a provider it's undefined.
 */
import { createContext } from 'react';

import type { Layer } from './navigator';

export const LayerContext = createContext<Layer | undefined>(undefined);
